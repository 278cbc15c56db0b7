#pragma once
#include "engine/Texture.h"

namespace engine {

// A big texture that small pictures share: those that lie on one sheet are drawn by one call.
class PictureSheet : public Texture {
  public:
    static constexpr int Side = 2048, LongestPicture = 1024, LargestArea = 480 * 480;

    static Texture* add(const Image& image);  // null when the picture is too large to share; autoreleased

  private:
    class Picture;
    struct Row {
        int top, height, used;
    };
    // A place on a sheet, with an edge of one pixel that repeats the picture's, as scaled drawing looks beyond it.
    struct Place {
        int x, y, width, height;
    };

    PictureSheet();
    ~PictureSheet() override;
    std::optional<Place> _find(int width, int height);

    std::vector<Row> m_rows;
    std::vector<Place> m_free;                       // given back by pictures that are gone
    static inline std::vector<PictureSheet*> s_all;  // they live as long as a picture on them
};

}  // namespace engine
