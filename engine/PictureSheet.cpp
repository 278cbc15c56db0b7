/*
 * Packs small pictures into shared textures of 1024 by 1024 pixels. add() puts an edge around a
 * picture that suits, asks the sheets in s_all for a place and makes a new sheet if none has room.
 * A sheet is a stack of rows, and a row fills from left to right up to `used`. The texture that
 * add() returns gives its place back when it is destroyed, and _find() hands such places out
 * again.
 */
#include "engine/PictureSheet.h"

namespace engine {

constexpr int Edge = 3;  // a picture that is drawn at a sixth of its size is read that far beyond itself

class PictureSheet::Picture : public Texture {
  public:
    Picture(PictureSheet* sheet, Place place, const Image& image)
        : Texture(sheet, Point(place.x + Edge, place.y + Edge), image.width, image.height), m_place(place) {}
    ~Picture() override { static_cast<PictureSheet*>(sheet())->_giveBack(m_place); }
    void fill(Image image) override;

  private:
    Place m_place;
};

PictureSheet::PictureSheet() : Texture(Side, Side) { s_all.push_back(this); }
PictureSheet::~PictureSheet() { std::erase(s_all, this); }

// A row whose pictures are all gone may hold pictures of any height again.
void PictureSheet::_giveBack(Place place) {
    m_free.push_back(place);
    const auto inRow = [&](const Place& other) { return other.y == place.y; };
    auto row = std::find_if(m_rows.begin(), m_rows.end(), [&](const Row& r) { return r.top == place.y; });
    int gone = 0;
    // The places of a row, free or taken, have widths that add up to `used`, because _find() gives
    // out an old place whole. With used = 300, giving back a width of 100 changes nothing more,
    // and the other 200 then empty the row.
    for (const Place& other : m_free) gone += inRow(other) ? other.width : 0;
    if (gone < row->used) return;
    std::erase_if(m_free, inRow);
    row->used = 0;
    const auto areEmpty = [](const Row& upper, const Row& lower) { return !upper.used && !lower.used; };
    for (row = m_rows.begin(); (row = std::adjacent_find(row, m_rows.end(), areEmpty)) != m_rows.end();) {
        row->height += std::next(row)->height;
        m_rows.erase(std::next(row));
    }
    // One removal is enough, since the loop has left no two empty rows together. The next new row
    // then starts lower.
    if (!m_rows.back().used) m_rows.pop_back();
}

// A picture of 10 by 4 becomes 16 by 10. Clamping y repeats the first and last row beyond the
// picture.
static Image withEdge(const Image& image) {
    Image wide{image.width + 2 * Edge, image.height + 2 * Edge, {}};
    wide.pixels.reserve(size_t(wide.width) * wide.height * 4);
    const auto add = [&](const u8* from, const u8* to) { wide.pixels.insert(wide.pixels.end(), from, to); };
    for (int y = -Edge; y < image.height + Edge; ++y) {
        const u8* row = image.pixels.data() + size_t(std::clamp(y, 0, image.height - 1)) * image.width * 4;
        const u8* end = row + image.width * 4;
        for (int i = 0; i < Edge; ++i) add(row, row + 4);
        add(row, end);
        for (int i = 0; i < Edge; ++i) add(end - 4, end);
    }
    return wide;
}

// The place has room for the first image's size and its edge, so a new image has to keep that
// size.
void PictureSheet::Picture::fill(Image image) {
    static_cast<PictureSheet*>(sheet())->write(withEdge(image), m_place.x, m_place.y);
}

// Looks first for the place of an old picture of about this size, then for the end of a row that is hardly higher, then
// for a new row.
std::optional<PictureSheet::Place> PictureSheet::_find(int width, int height) {
    const auto left = std::find_if(m_free.begin(), m_free.end(), [&](const Place& place) {
        return place.width >= width && place.height >= height && place.width * place.height <= width * height * 2;
    });
    if (left != m_free.end()) {
        const Place place = *left;
        m_free.erase(left);
        return place;
    }
    const auto fits = [&](const Row& row) {
        return row.height >= height && row.height <= height * 5 / 4 + 2 && row.used + width <= Side;
    };
    auto row = std::find_if(m_rows.begin(), m_rows.end(), fits);
    if (row == m_rows.end()) {
        row = std::find_if(m_rows.begin(), m_rows.end(), [&](const Row& r) { return !r.used && r.height >= height; });
        // A higher empty row is split: with 100 rows of pixels and a picture of 40, an empty row
        // of 60 remains. insert() may move the rows, so the iterator is taken anew from its
        // result.
        if (row != m_rows.end() && row->height > height) {
            const Row rest{row->top + height, row->height - height, 0};
            row->height = height;
            row = std::prev(m_rows.insert(std::next(row), rest));
        }
    }
    if (row == m_rows.end()) {
        // The width isn't tested for an empty or new row, since add() turns away what is wider
        // than a sheet.
        const int top = m_rows.empty() ? 0 : m_rows.back().top + m_rows.back().height;
        if (top + height > Side) return std::nullopt;
        row = m_rows.insert(row, {top, height, 0});
    }
    return Place{std::exchange(row->used, row->used + width), row->top, width, height};
}

// True for pieces of a map's ground and similar pictures. Each is drawn once, so they would only fill up a sheet.
static bool isBackground(const Image& image) {
    constexpr int Large = 256 * 256;
    if (image.width * image.height < Large) return false;
    for (size_t alpha = 3; alpha < image.pixels.size(); alpha += 4)
        if (image.pixels[alpha] < 255) return false;
    return true;
}

Texture* PictureSheet::add(const Image& image) {
    if (image.pixels.empty() || image.width * image.height > LargestArea) return nullptr;
    // The longest side of 1018 and an edge of 3 at both ends make 1024, a sheet's whole side.
    if (std::max(image.width, image.height) > LongestPicture || isBackground(image)) return nullptr;
    Image wide = withEdge(image);
    Ptr<PictureSheet> sheet;
    std::optional<Place> place;
    for (PictureSheet* each : s_all)
        if ((place = each->_find(wide.width, wide.height))) {
            sheet = each;
            break;
        }
    if (!place) {
        sheet = Ptr<PictureSheet>::take(new PictureSheet);
        // An empty sheet has room for whatever passed the tests above, so this finds a place.
        place = sheet->_find(wide.width, wide.height);
    }
    sheet->write(std::move(wide), place->x, place->y);
    return autorelease(new Picture(sheet, *place, image));
}

}  // namespace engine
