// Makes a picture font for bitmap labels out of an outline font: white letters with a fine dark edge.
// fontmaker FONT.ttf SIZE EDGE NAME.fnt writes NAME.fnt and NAME.png beside it.
#include <SDL_image.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <utility>
#include <vector>

namespace {

// The picture is always this wide; arrange finds the height.
constexpr int Width = 512;
constexpr int Gap = 2;  // between letters, so that none shows in its neighbour when scaled

// One glyph, measured in pixels. left and top place its outlined box against the pen position and
// the baseline; x and y are its place in the picture, which arrange fills in.
struct Letter {
    unsigned code, index;
    int width, height, left, top, advance;
    // One byte a pixel, row after row; both stay empty for a letter without pixels, such as the
    // space.
    std::vector<unsigned char> fill, edge;  // coverage of the same size
    int x = 0, y = 0;
};

std::vector<unsigned> characters() {
    std::vector<unsigned> codes;
    // Both ends belong to the range: the first one gives 0x7E - 0x20 + 1 = 95 codes.
    const unsigned ranges[][2] = {{0x20, 0x7E}, {0xA0, 0x17F}, {0x400, 0x45F}};  // Latin and Cyrillic
    for (auto [first, last] : ranges)
        for (unsigned code = first; code <= last; ++code) codes.push_back(code);
    // The loop runs over the whole literal, including its closing zero, which the test leaves out.
    for (unsigned code : U"–—‘’‚“”„†•…‰‹›€™←↑→↓−≈≤≥★☆♥✓✗●▲▼▶◀")
        if (code) codes.push_back(code);
    return codes;
}

// The letter's coverage, laid into the box of its outlined form.
std::vector<unsigned char> coverage(FT_BitmapGlyph glyph, const Letter& box) {
    // Starts as all zero, so whatever the glyph does not reach counts as uncovered.
    std::vector<unsigned char> pixels(box.width * box.height);
    const FT_Bitmap& bitmap = glyph->bitmap;
    // top counts upwards from the baseline while rows count downwards, hence the swapped order. A
    // box with left -1 and top 21 around a glyph with left 1 and top 19 gives dx 2 and dy 2. The
    // glyph has to lie within the box, as the copy below checks no bounds.
    const int dx = glyph->left - box.left, dy = box.top - glyph->top;
    for (unsigned y = 0; y < bitmap.rows; ++y)
        std::copy_n(bitmap.buffer + y * bitmap.pitch, bitmap.width, &pixels[(y + dy) * box.width + dx]);
    return pixels;
}

// Takes two copies of one outline, widens one by the stroker and renders both. The widened one
// sets the box, so that fill and edge can be read with the same index.
Letter draw(FT_Face face, FT_Stroker stroker, unsigned code) {
    const unsigned index = FT_Get_Char_Index(face, code);
    // The stroker needs an outline, so bitmaps embedded in the font are refused.
    FT_Load_Glyph(face, index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT);
    FT_Glyph fill, edge;
    FT_Get_Glyph(face->glyph, &fill);
    FT_Get_Glyph(face->glyph, &edge);
    // false picks the outer border. The last true, here and in the two calls below, frees the
    // glyph that is replaced, so only the two final bitmaps are left to free.
    FT_Glyph_StrokeBorder(&edge, stroker, false, true);
    FT_Glyph_To_Bitmap(&fill, FT_RENDER_MODE_NORMAL, nullptr, true);
    FT_Glyph_To_Bitmap(&edge, FT_RENDER_MODE_NORMAL, nullptr, true);
    const auto outer = reinterpret_cast<FT_BitmapGlyph>(edge), inner = reinterpret_cast<FT_BitmapGlyph>(fill);
    // The advance comes in 64ths of a pixel and is rounded: 680, which is 10.625 pixels, gives 712
    // >> 6 = 11. It is that of the letter without its edge.
    Letter letter{code,
                  index,
                  int(outer->bitmap.width),
                  int(outer->bitmap.rows),
                  outer->left,
                  outer->top,
                  int(face->glyph->advance.x + 32) >> 6,
                  {},
                  {}};
    if (letter.width > 0) {
        letter.edge = coverage(outer, letter);
        letter.fill = coverage(inner, letter);
    }
    FT_Done_Glyph(fill);
    FT_Done_Glyph(edge);
    return letter;
}

// Rows of letters, the tallest first; answers the height of the picture.
int arrange(std::vector<Letter>& letters) {
    // Pointers are sorted, not the letters, so that the layout file keeps the order of the codes.
    std::vector<Letter*> order;
    for (Letter& letter : letters) order.push_back(&letter);
    // Similar heights share a row, which wastes little room. Equal heights keep the order of their
    // codes.
    std::stable_sort(order.begin(), order.end(), [](Letter* a, Letter* b) { return a->height > b->height; });
    int x = Gap, y = Gap, row = 0;
    for (Letter* letter : order) {
        // A letter 30 wide still fits at x = 480, since 480 + 30 + 2 is 512; at 481 it starts a
        // new row.
        if (x + letter->width + Gap > Width) {
            x = Gap;
            // row holds the greatest height of the row so far and starts again from 0 for the
            // next.
            y += std::exchange(row, 0) + Gap;
        }
        letter->x = x;
        letter->y = y;
        x += letter->width + Gap;
        row = std::max(row, letter->height);
    }
    // The loop does not close the last row, so its height is added here: a single row 40 high
    // gives 2 + 40 + 2 = 44.
    return y + row + Gap;
}

// A new surface is all zero, so the gaps stay transparent. Needs the places and the height from
// arrange.
bool savePicture(const std::vector<Letter>& letters, int height, const std::string& file) {
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, Width, height, 32, SDL_PIXELFORMAT_RGBA32);
    const unsigned char dark[] = {24, 18, 14};
    for (const Letter& letter : letters)
        for (int y = 0; y < letter.height; ++y)
            for (int x = 0; x < letter.width; ++x) {
                const int fill = letter.fill[y * letter.width + x], edge = letter.edge[y * letter.width + x];
                auto* pixel =
                    static_cast<unsigned char*>(picture->pixels) + (letter.y + y) * picture->pitch + (letter.x + x) * 4;
                // A pixel is as opaque as the stronger of the two coverages; the colour is not
                // multiplied by it.
                pixel[3] = std::max(fill, edge);
                // Blends from dark to white by the fill: 0 leaves red at 24, 128 gives (32640 + 24
                // * 127) / 255 = 139, and 255 gives 255.
                for (int part = 0; part < 3; ++part) pixel[part] = (255 * fill + dark[part] * (255 - fill)) / 255;
            }
    const bool saved = IMG_SavePNG(picture, file.c_str()) == 0;
    SDL_FreeSurface(picture);
    return saved;
}

bool saveLayout(const std::vector<Letter>& letters, FT_Face face, int size, int height, const std::string& file) {
    FILE* out = std::fopen(file.c_str(), "w");
    if (!out) return false;
    // "out/menu.fnt" gives "menu." and then "menu.png". Without a slash rfind answers npos, and
    // the unsigned sums wrap round to start 0 and a length that still ends after the dot.
    const std::string picture = file.substr(file.rfind('/') + 1, file.rfind('.') - file.rfind('/')) + "png";
    const FT_Size_Metrics& metrics = face->size->metrics;
    // The descender is negative below the baseline, so subtracting it adds: 1280 and -320 give a
    // base of 20 and a line of 25 pixels.
    const int ascent = metrics.ascender >> 6, lineHeight = (metrics.ascender - metrics.descender) >> 6;
    std::fprintf(out, "info face=\"%s\" size=%d bold=1 italic=0 unicode=1 smooth=1\n", face->family_name, size);
    std::fprintf(out, "common lineHeight=%d base=%d scaleW=%d scaleH=%d pages=1 packed=0\n", lineHeight, ascent, Width,
                 height);
    std::fprintf(out, "page id=0 file=\"%s\"\nchars count=%zu\n", picture.c_str(), letters.size());
    // yoffset counts down from the top of the line: a base of 20 and a top of 15 give 5.
    for (const Letter& l : letters)
        std::fprintf(out, "char id=%u x=%d y=%d width=%d height=%d xoffset=%d yoffset=%d xadvance=%d page=0 chnl=15\n",
                     l.code, l.x, l.y, l.width, l.height, l.left, ascent - l.top, l.advance);
    // Tries each ordered pair, a letter with itself too. FreeType wants glyph indices here while
    // the file names codes, which is why Letter keeps both.
    for (const Letter& a : letters)
        for (const Letter& b : letters) {
            FT_Vector kerning;
            FT_Get_Kerning(face, a.index, b.index, FT_KERNING_DEFAULT, &kerning);
            if (kerning.x) std::fprintf(out, "kerning first=%u second=%u amount=%ld\n", a.code, b.code, kerning.x >> 6);
        }
    // Buffered text may reach the disk only now, so a failed write can show up here.
    return std::fclose(out) == 0;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 5) return std::fprintf(stderr, "usage: fontmaker FONT.ttf SIZE EDGE NAME.fnt\n"), 2;
    const int size = std::atoi(arguments[2]);
    const std::string file = arguments[4];
    FT_Library library;
    FT_Face face;
    FT_Stroker stroker;
    if (FT_Init_FreeType(&library) || FT_New_Face(library, arguments[1], 0, &face))
        return std::fprintf(stderr, "fontmaker: cannot read %s\n", arguments[1]), 1;
    // A width of 0 means the same as the height.
    FT_Set_Pixel_Sizes(face, 0, size);
    FT_Stroker_New(library, &stroker);
    // The radius is in 64ths of a pixel: an EDGE of 1.5 becomes 96.
    FT_Stroker_Set(stroker, std::atof(arguments[3]) * 64, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);

    std::vector<Letter> letters;
    // Index 0 means that the font lacks the character, which is then left out.
    for (unsigned code : characters())
        if (FT_Get_Char_Index(face, code)) letters.push_back(draw(face, stroker, code));
    // Has to come before both writers, which read the places it sets. The layout is written only
    // if the picture could be saved.
    const int height = arrange(letters);
    const bool saved = savePicture(letters, height, file.substr(0, file.rfind('.')) + ".png") &&
                       saveLayout(letters, face, size, height, file);
    FT_Stroker_Done(stroker);
    // Frees the face too; the stroker has to go before its library.
    FT_Done_FreeType(library);
    if (!saved) std::fprintf(stderr, "fontmaker: cannot write %s\n", file.c_str());
    return saved ? 0 : 1;
}
