#include "engine/ui/graphics/Image.h"

#include "engine/ui/draw/Painter.h"
#include "engine/ui/files/StyleSheet.h"

namespace engine {

void Image::SetSprite(UiSprite sprite) {
    const bool keepsSize = sprite.NaturalSize() == _sprite.NaturalSize();
    Change(_sprite, std::move(sprite));
    if (!keepsSize) Rectangle().SetLayoutDirty();
}

void Image::Paint(Painter& painter) {
    PaintSprite(painter, {.Span = painter.Area, .Colors = Colors()});
    CutToFill(painter);
}

void Image::PaintSprite(Painter& painter, const UiBrush& shape) const {
    if (_sprite.Icon) {
        const float opacity = shape.Colors.Top.a;
        if (_outline > 0)
            painter.Icon(_sprite, shape.Span, StyleSheet::Colors("ink").Faded(opacity),
                         _outline * painter.PixelsPerUnit);
        painter.Icon(_sprite, shape.Span, _sprite.Colors ? _sprite.Colors->Faded(opacity) : shape.Colors);
    } else if (_sprite.Texture) {
        const glm::vec2 natural = _sprite.NaturalSize(), room = shape.Span.Size();
        const glm::vec2 size = _keepsAspect ? natural * Min(room.x / natural.x, room.y / natural.y) : room;
        painter.Picture(_sprite, Rect::FromMinMax(shape.Span.Center() - size / 2.0f, shape.Span.Center() + size / 2.0f),
                        shape);
    }
}

Rect Image::Filled(Rect area) const {
    const glm::vec2 missing = area.Size() * (1 - _fillAmount);
    switch (_fillFrom) {
        case FillFrom::Right: area.X += missing.x; [[fallthrough]];
        case FillFrom::Left: area.Width -= missing.x; break;
        case FillFrom::Top: area.Y += missing.y; [[fallthrough]];
        case FillFrom::Bottom: area.Height -= missing.y; break;
        case FillFrom::Round: break;
    }
    return area;
}

void Image::CutToFill(Painter& painter) const {
    if (_fillAmount == 1) return;
    if (_fillAmount == 0) return painter.Mesh.Clear();

    const Rect kept = Filled(painter.Area);
    switch (_fillFrom) {
        case FillFrom::Left: return painter.Mesh.KeepSide(kept.Max(), {-1, 0});
        case FillFrom::Right: return painter.Mesh.KeepSide(kept.Min(), {1, 0});
        case FillFrom::Bottom: return painter.Mesh.KeepSide(kept.Max(), {0, -1});
        case FillFrom::Top: return painter.Mesh.KeepSide(kept.Min(), {0, 1});
        case FillFrom::Round: return painter.Mesh.KeepSector(kept.Center(), _fillAmount);
    }
}

}  // namespace engine
