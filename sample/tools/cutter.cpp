// cutter PICTURE COLUMNS ROWS NAME: cuts a picture into JPEG files; NAME takes the row and the column of each.
#include <SDL_image.h>

#include <cstdio>
#include <cstdlib>
#include <memory>

using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

int main(int count, char** arguments) {
    if (count != 5) return 2;
    const Surface whole(IMG_Load(arguments[1]), SDL_FreeSurface);
    const int columns = atoi(arguments[2]), rows = atoi(arguments[3]);
    // atoi gives 0 for text that is no number, so this check also keeps the divisions below from a
    // zero divisor.
    if (!whole || columns < 1 || rows < 1) return 1;
    // The division drops the remainder: 100 pixels in 3 columns give pieces 33 wide, and the last
    // pixel column is in none of them.
    const int width = whole->w / columns, height = whole->h / rows;
    const Surface piece(SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24), SDL_FreeSurface);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            SDL_Rect place = {column * width, row * height, width, height};
            char name[1024];
#pragma GCC diagnostic ignored "-Wformat-nonliteral"
            // NAME is a printf pattern with the row first, both counted from 0: "t%d_%d.jpg"
            // starts with t0_0.jpg.
            snprintf(name, sizeof name, arguments[4], row, column);
            if (SDL_BlitSurface(whole.get(), &place, piece.get(), nullptr) || IMG_SaveJPG(piece.get(), name, 90))
                return 1;
        }
}
