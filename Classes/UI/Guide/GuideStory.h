// A story leads a new player through a feature, a row to a step: who says what, where the hand points, and what the
// touch does. Most rows need no touch of their own: the control under the hand is pressed.
//
//   static const GuideStory s_barracks(Guide_Barracks, {
//       .begins = [] { return soldiers() ? Story_Known : Story_Begins; },
//       .rows = {{.says = 45456},
//                {.until = hasOrdered, .at = BuildingNode(3), .touch = PickBuilding(3)},
//                {.until = hasOrdered, .at = "GameFrame:#FunctionBtn"},
//                {.waits = hasSoldiers, .says = 45457}},
//   });
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Guide.h"
#include "engine/Geometry.h"
#include "engine/Std.h"

namespace engine {
class Node;
}
class D_Control;

enum GUIDE_NPC_TYPE : u8 { GUIDE_NPC_NONE, GUIDE_NPC_LEFT, GUIDE_NPC_RIGHT };

enum GuideFocusShape : u16 {
    GUIDE_FOCUS_RECT,
    GUIDE_FOCUS_CIRCLE,
    GUIDE_FOCUS_CUTOUT,   // a hole in the dark, in the shape of the target
    GUIDE_FOCUS_OVERLAY,  // a bright copy of the target over the dark
    GUIDE_FOCUS_NONE,
};

// The speakers: a hero or pet by id, or one of these.
enum E_GuidePortrait : int {
    Portrait_Pet = -1,
    Portrait_Goblin = 0,
    Portrait_Boss = 831,
    Portrait_Guide = 1351,
    Portrait_FirstPet = 40001,
};

// What a row points at: a control, "Screen:path", or a node that a function finds. The guide searches until it is
// there.
class GuideTarget {
  public:
    GuideTarget() = default;
    GuideTarget(const char* control);
    template <class F>
    requires std::is_invocable_v<F> GuideTarget(F find, const char* path = nullptr)
        : m_find(std::move(find)), m_path(path) {}
    explicit operator bool() const { return bool(m_find); }
    engine::Node* Find() const { return m_find ? m_find() : nullptr; }  // null: it isn't there, or can't be seen
    const char* GetPath() const { return m_path; }                      // null: a function finds the target
    bool IsMissing() const;                                             // its screen shows, but has no such control

  private:
    std::function<engine::Node*()> m_find;
    const char* m_path = nullptr;
};

engine::Node* IfVisible(D_Control* control);

enum GuideTurn : u8 { Guide_NextRow, Guide_End };  // how the story continues

class GuideDeed {
  public:
    GuideDeed() = default;
    template <class F>
    requires std::is_invocable_v<F> GuideDeed(F deed) {
        if constexpr (std::is_void_v<std::invoke_result_t<F>>)
            m_deed = [deed = std::move(deed)] { return deed(), Guide_NextRow; };
        else
            m_deed = std::move(deed);
    }
    explicit operator bool() const { return bool(m_deed); }
    GuideTurn operator()() const { return m_deed ? m_deed() : Guide_NextRow; }

  private:
    std::function<GuideTurn()> m_deed;
};

struct GuideRow {
    std::function<bool()> until = {};        // as soon as this is true, for whatever reason, the story skips the row
    bool (*waits)() = nullptr;               // the row doesn't begin until this is true
    GuideDeed begins = {};                   // runs when the row begins, before anything is shown
    int says = 0;                            // id of a text
    GuideTarget at = {};                     // the text stands beside the target; without a text only the hand shows
    std::optional<GUIDE_NPC_TYPE> npc = {};  // who speaks; empty: the left one, beside a target nobody
    int portrait = Portrait_Guide;
    std::optional<GuideFocusShape> shape = {};  // empty: a rectangle with a text, otherwise the target's own shape
    float scale = 1;                            // of a hole in the target's own shape
    int turn = 0;                               // of the hand, in degrees; 0: it comes from where the window has room
    engine::Point (*hint)() = nullptr;          // without a target the hand may show a place on the screen
    bool isShown = false;                       // the target is only lit: any touch continues the story
    bool takesAnyTouch = false;                 // any touch continues the story, though the hand shows the target
    bool isFramed = false;                      // marks move at the target's corners
    bool isDusk = false;                        // the surroundings are only half dark
    float rise = 0;                             // the light stands this far above the target, but not the hand
    bool isWatched = false;                     // a scene: touches wait until it has ended
    bool mayBeSkipped = false;                  // even if the row is one of the first steps
    GuideDeed touch = {};                       // replaces the press on the target
    std::vector<NC::Event<>> tells = {};
};

enum E_GuideStart { Story_NotNow, Story_Begins, Story_Known };  // known: the player needs no story

struct GuideTale {
    E_GuideStart (*begins)();
    std::vector<GuideRow> rows = {};
    std::vector<GuideRow> (*retells)() = nullptr;  // makes the rows anew, in place of fixed ones
    void (*ends)() = nullptr;                      // called when the story is finished, skipped or broken off
    void (*finished)() = nullptr;                  // called after that, unless it was broken off
    bool (*isDone)() = nullptr;                    // the story's goal: whoever skips it before is led there again
    size_t pauseFinishesFrom = SIZE_MAX;           // the first row in which a pause finishes the story
};

class GuideStory {
  public:
    GuideStory(E_Guide id, GuideTale tale);
    static const GuideTale* Get(E_Guide id);
    static const std::map<E_Guide, GuideTale>& GetAll();
};

// Chapters joins parts of a story. Until skips a whole part once `holds` is true, and keeps the conditions of its rows.
std::vector<GuideRow> Chapters(std::initializer_list<std::vector<GuideRow>> chapters);
std::vector<GuideRow> Until(bool (*holds)(), std::vector<GuideRow> rows);
