#pragma once
#include "engine/Texture.h"

// The way to open a screen, for pictures and for tests. Some screens show too little after Show() alone: for them a
// line in desktop/shots/ says how they are opened.
//   static const Shot s_help("InfoHelpFrame", [] { InfoHelpFrame::m_pThis->Show(nullptr, Help_SpellRoom); });
// Further pictures of the same screen have lines of their own: "GameFrame.placing".
// A screen that moves gets a row of pictures.
struct Shot {
    struct Row {
        int count = 1;
        float seconds = 0;  // from one picture to the next
    };
    Shot(const char* screen, void (*open)(), Row row = {1, 0});
};

class D_Control;

namespace shots {

std::vector<std::string> screens();  // screens that have a layout
// All pictures whose names begin with one of these, parted by commas; "": all.
std::vector<std::string> pictures(const std::string& beginnings);
Shot::Row row(const std::string& picture);
void play(float seconds);                              // lets the game run
extern std::function<void()> beside;                   // called before each frame: runs a test's server
void waitFor(const std::function<bool()>& condition);  // waits for data from the server, but not for ever
void hearAnswers();                                    // waits until the server has answered everything
void joinAlliance();                                   // makes the player a member, if he isn't one
void openAllFeatures();                                // also those that a newcomer has yet to reach
struct Nothing {};
template <class T>
T* need(T* thing) {  // gives up opening the screen if `thing` is null
    return thing ? thing : throw Nothing();
}
bool open(const std::string& screen);  // false: the screen isn't shown, though a page may appear a frame later
bool isOpen(const std::string& screen);
void tap(const D_Control* control);  // touches the control's middle
void close(const std::string& screen);

engine::Image picture();  // what the game shows at this moment

// Saves all.png: small copies of the folder's pictures, row by row.
bool saveSheet(const std::string& folder, const std::string& beginnings);

}  // namespace shots
