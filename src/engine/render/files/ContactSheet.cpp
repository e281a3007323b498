#include "engine/render/files/ContactSheet.h"

namespace engine {

Bitmap ContactSheet(const std::vector<Bitmap>& pictures, int columns) {
    const Bitmap& first = pictures.front();
    const int count = static_cast<int>(pictures.size());
    const int rows = (count + columns - 1) / columns;
    Bitmap sheet = Bitmap::Filled(first.Width * columns, first.Height * rows, {0, 0, 0, 255});
    for (int i = 0; i < count; ++i) {
        const int left = i % columns * first.Width, bottom = (rows - 1 - i / columns) * first.Height;
        for (int y = 0; y < first.Height; ++y) {
            for (int x = 0; x < first.Width; ++x) sheet.SetPixel(left + x, bottom + y, pictures[i].Pixel(x, y));
        }
    }
    return sheet;
}

}  // namespace engine
