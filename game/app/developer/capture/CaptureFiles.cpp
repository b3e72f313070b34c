/*
 * Finds the folders for pictures, writes them as PNG and resizes them. Folders are counted from
 * the data folder that stays, so a picture taken during a test session isn't thrown away with it.
 */
#include "game/app/developer/capture/CaptureFiles.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "game/app/developer/battle/TestSession.h"

namespace game {

std::string GetFullPath(const std::string& folder) {
    // Made absolute first, as a relative path of one name has no parent to put the folder in.
    std::filesystem::path data = std::filesystem::absolute(TestSession::Current().KeptFolder());
    // "/a/data/" becomes "/a/data", whose parent is "/a"; otherwise the pictures would go into the
    // data folder itself.
    if (!data.has_filename()) data = data.parent_path();  // it was written with a slash at its end
    return (data.parent_path() / folder).string();
}

bool SaveAs(const Image& image, const std::string& folder, const std::string& name) {
    const std::string path = GetFullPath(folder) + "/" + name + ".png";
    const bool isWritten = image.SavePng(path);
    if (!isWritten) LogError("the picture can't be written to " + path);
    return isWritten;
}

Image Scaled(const Image& image, int width) {
    // 1920 by 1080 at width 512 gives 512 * 1080 / 1920 = 288.
    return Scaled(image, width, width * image.height / std::max(image.width, 1));
}

Image Scaled(const Image& image, int width, int height) {
    width = std::max(width, 1);
    height = std::max(height, 1);
    Image scaled(width, height);
    const auto edge = [](int place, int count, int length) {
        // Neighbours share their edges, so no pixel is skipped or counted twice when shrinking: 5
        // pixels onto 2 give the edges 0, 2 and 5. The product is taken in 64 bits so that it
        // can't overflow.
        return static_cast<int>(static_cast<int64_t>(place) * length / count);
    };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const int left = edge(x, width, image.width), top = edge(y, height, image.height);
            // When enlarging, both edges can fall on the same pixel; at least one is taken, so
            // count never becomes 0.
            const int right = std::clamp(edge(x + 1, width, image.width), left + 1, image.width);
            const int bottom = std::clamp(edge(y + 1, height, image.height), top + 1, image.height);
            const int count = (right - left) * (bottom - top);
            int sums[4] = {};
            for (int row = top; row < bottom; ++row)
                for (int column = left; column < right; ++column)
                    for (int part = 0; part < 4; ++part) sums[part] += image.At(column, row)[part];
            for (int part = 0; part < 4; ++part)
                scaled.At(x, y)[part] = static_cast<uint8_t>((sums[part] + count / 2) / count);
        }
    return scaled;
}

}  // namespace game
