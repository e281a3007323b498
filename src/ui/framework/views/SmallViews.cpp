#include "ui/framework/views/SmallViews.h"

#include "core/diagnostics/BuildVersion.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"

namespace UI {

const engine::LayoutClass<VersionView> versionViewClass{"VersionView"};

void VersionView::OnCreate() {
    engine::Ref(Object().Get<engine::Text>())
        ->Set(engine::Format("v{0} ({1})", BuildVersion::ID(), engine::App::Version()));
}

}  // namespace UI
