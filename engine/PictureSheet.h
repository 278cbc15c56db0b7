#pragma once
#include "engine/Texture.h"

namespace engine {

// A big texture that holds many small pictures. Pictures on the same sheet are drawn by one call.
class PictureSheet : public Texture {
  public:
    static constexpr int Side = 1024, LongestPicture = 1018, LargestArea = 480 * 480;

    static Texture* add(const Image& image);  // autoreleased; null if the picture is too large for a sheet

  private:
    class Picture;
    struct Row {
        int top, height, used;
    };
    // A place on a sheet. Around the picture lies an edge that repeats its outermost pixels, since scaled drawing reads
    // beyond it.
    struct Place {
        int x, y, width, height;
    };

    PictureSheet();
    ~PictureSheet() override;
    std::optional<Place> _find(int width, int height);
    void _giveBack(Place place);

    std::vector<Row> m_rows;
    std::vector<Place> m_free;                       // places of pictures that are gone
    static inline std::vector<PictureSheet*> s_all;  // a sheet lives as long as a picture on it
};

}  // namespace engine
