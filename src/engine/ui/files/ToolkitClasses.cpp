// The toolkit's own components, as the style sheet names them.

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/controls/Bar.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/DropdownList.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Picker.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/events/Dim.h"
#include "engine/ui/events/GraphicRaycaster.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/Localizer.h"
#include "engine/ui/graphics/HitArea.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/layout/GridGroup.h"
#include "engine/ui/layout/LinearGroup.h"
#include "engine/ui/layout/PickerGroup.h"

namespace engine {
namespace {

const LayoutClass<RectTransform> rectTransform{"RectTransform"};
const LayoutClass<Canvas> canvas{"Canvas"};
const LayoutClass<CanvasGroup> canvasGroup{"CanvasGroup"};
const LayoutClass<Dim> dim{"Dim"};
const LayoutClass<GraphicRaycaster> graphicRaycaster{"GraphicRaycaster"};

const LayoutClass<HorizontalGroup> horizontalGroup{"HorizontalGroup"};
const LayoutClass<VerticalGroup> verticalGroup{"VerticalGroup"};
const LayoutClass<GridGroup> gridGroup{"GridGroup"};
const LayoutClass<PickerGroup> pickerGroup{"PickerGroup"};

const LayoutClass<Panel> panel{"Panel"};
const LayoutClass<Image> image{"Image"};
const LayoutClass<RawImage> rawImage{"RawImage"};
const LayoutClass<Text> text{"Text"};
const LayoutClass<HitArea> hitArea{"HitArea"};
const LayoutClass<Mask> mask{"Mask"};

const LayoutClass<Selectable> selectable{"Selectable"};
const LayoutClass<Button> button{"Button"};
const LayoutClass<Toggle> toggle{"Toggle"};
const LayoutClass<ToggleGroup> toggleGroup{"ToggleGroup"};
const LayoutClass<Slider> slider{"Slider"};
const LayoutClass<Bar> bar{"Bar"};
const LayoutClass<Dropdown> dropdown{"Dropdown"};
const LayoutClass<DropdownList> dropdownList{"DropdownList"};
const LayoutClass<InputField> inputField{"InputField"};
const LayoutClass<ScrollView> scrollView{"ScrollView"};
const LayoutClass<Picker> picker{"Picker"};

const LayoutClass<UiAnimator> uiAnimator{"UiAnimator"};
const LayoutClass<Localizer> localizer{"Localizer"};

}  // namespace
}  // namespace engine
