#include <benchmark/benchmark.h>

#include "engine/ui/Canvases.h"
#include "support/UiRig.h"
#include "ui/framework/lists/VirtualListView.h"
#include "ui/framework/windows/UIManager.h"

namespace {

/// The cost must not depend on the number of rows.
void VirtualListFrameScrolling(benchmark::State& state) {
    UiRig ui;
    ui.Show(R"(<Screen><VirtualColumn name="List" size="400 300" item-size="36" pool-size="11">
                 <RowItem name="_itemTemplate" template="true"><Text text="A row"/></RowItem>
               </VirtualColumn></Screen>)");
    auto& list = ui.Get<UI::VirtualListView>("List");
    list.SetData(std::vector<int>(state.range(0)));

    int frame = 0;
    for (auto _ : state) {
        list.ScrollRect()->Jump({0, frame++ % 80 < 40 ? 9 : -9});
        ui.Frames(1, 1.0 / 60);
        engine::Canvases::Current().DrawOverlays();
    }
}
BENCHMARK(VirtualListFrameScrolling)->Arg(20)->Arg(10'000)->Unit(benchmark::kMicrosecond);

void StartWithNinetyMoreWindows(benchmark::State& state) {
    UI::WindowIndex index = UI::WindowIndex::Load();
    for (int i = 0; i < 90; ++i) index.Windows.push_back({.Name = std::to_string(i), .Layout = "Dialogs/MessageBox"});
    for (auto _ : state) {
        UiRig ui;
        UIManager::LoadSceneNow(index);
    }
}
BENCHMARK(StartWithNinetyMoreWindows)->Unit(benchmark::kMillisecond);

}  // namespace
