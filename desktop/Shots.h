#pragma once
#include "engine/Texture.h"

// Opens any screen, for its picture and for tests. Show() alone shows too little of some: a line in desktop/shots/ says
// how those are opened.
//   static const Shot s_help("InfoHelpFrame", [] { InfoHelpFrame::m_pThis->Show(nullptr, Help_SpellRoom); });
// A screen that is worth several pictures has lines of its own for the others: "GameFrame.placing".
// Something that moves gets a row of pictures.
struct Shot {
    struct Row {
        int count = 1;
        float seconds = 0;  // from one to the next
    };
    Shot(const char* screen, void (*open)(), Row row = {1, 0});
};

class D_Control;

namespace shots {

std::vector<std::string> screens();                                // those that have a layout
std::vector<std::string> pictures(const std::string& beginnings);  // of them, and the others of some; "": all
Shot::Row row(const std::string& picture);
void play(float seconds);                              // the game goes on
extern std::function<void()> beside;                   // what answers at each frame: a test's server
void waitFor(const std::function<bool()>& condition);  // what the server brings, in its own time, if at all
struct Nothing {};
template <class T>
T* need(T* thing) {  // without it the screen that is being opened stays away
    return thing ? thing : throw Nothing();
}
bool open(const std::string& screen);  // false: it isn't there, though a page may come a frame later
bool isOpen(const std::string& screen);
void tap(const D_Control* control);  // with a finger
void close(const std::string& screen);

// One picture of all that lie in the folder, small, row by row: all.png.
bool saveSheet(const std::string& folder, const std::string& beginnings);

}  // namespace shots
