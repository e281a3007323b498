#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

/// Equal cells, filled row by row: layout="grid". The columns share the width; a row is as high as the highest member.
class GridGroup : public LayoutGroup {
public:
    int Columns() const { return _columns; }
    void SetColumns(int columns) { Change(_columns, Max(columns, 1)); }

    float PreferredSize(Axis axis) override;
    void Arrange(Axis axis) override;

    template <class V> static void Fields(V& v) {
        LayoutGroup::Fields(v);
        v("columns", &GridGroup::SetColumns);
    }

private:
    float LargestMember(Axis axis) const;

    int _columns = 1;
};

}  // namespace engine
