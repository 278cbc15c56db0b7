// How a new player is led through a feature. A story reads like one: a row a step, with who says what, where the hand
// points, and what the touch does. Most touches need no word: the control under the hand is pressed.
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
#include "engine/Std.h"

namespace engine {
class Node;
}
class D_Control;

enum GUIDE_NPC_TYPE : u8 { GUIDE_NPC_NONE, GUIDE_NPC_LEFT, GUIDE_NPC_RIGHT };

enum GuideFocusShape : u16 {
    GUIDE_FOCUS_RECT,
    GUIDE_FOCUS_CIRCLE,
    GUIDE_FOCUS_CUTOUT,   // in the shape of what it shows
    GUIDE_FOCUS_OVERLAY,  // a bright copy of it over the dark
    GUIDE_FOCUS_NONE,
};

// Who speaks: a hero or pet by id, or one of these.
enum E_GuidePortrait : int { Portrait_Pet = -1, Portrait_Goblin = 0, Portrait_Boss = 831, Portrait_Guide = 1351 };

// What a row points at: a control, "Screen:path", or whatever a function finds. It is looked for until it is there.
class GuideTarget {
  public:
    GuideTarget() = default;
    GuideTarget(const char* control);
    template <class F>
    requires std::is_invocable_v<F> GuideTarget(F find, const char* path = nullptr)
        : m_find(std::move(find)), m_path(path) {}
    explicit operator bool() const { return bool(m_find); }
    engine::Node* Find() const { return m_find ? m_find() : nullptr; }  // null: it isn't there, or can't be seen
    const char* GetPath() const { return m_path; }                      // null: a function finds it

  private:
    std::function<engine::Node*()> m_find;
    const char* m_path = nullptr;
};

engine::Node* IfVisible(D_Control* control);

enum GuideTurn : u8 { Guide_NextRow, Guide_End };  // how the story goes on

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
    std::function<bool()> until = {};     // as soon as this holds, however it came, the story is past this row
    bool (*waits)() = nullptr;            // until this holds the row doesn't begin
    GuideDeed begins = {};                // what happens then, before anything is shown
    int says = 0;                         // a text
    GuideTarget at = {};                  // beside it, or alone with a hand
    GUIDE_NPC_TYPE npc = GUIDE_NPC_LEFT;  // at a target the text has no speaker
    int portrait = Portrait_Guide;
    GuideFocusShape shape = GUIDE_FOCUS_RECT;
    bool speaksAbove = false;   // what the target belongs to stands below it
    i16 angle = 0;              // of the hand
    bool isShown = false;       // the target is only lit: any touch goes on
    bool isDusk = false;        // what lies around it is worth a look, too
    bool isWatched = false;     // a scene: touches wait for its end
    bool mayBeSkipped = false;  // although it is one of the first steps
    GuideDeed touch = {};       // in place of pressing the target
    std::vector<NC::Event<>> tells = {};
};

enum E_GuideStart { Story_NotNow, Story_Begins, Story_Known };  // known: it is told to nobody who knows it

struct GuideTale {
    E_GuideStart (*begins)();
    std::vector<GuideRow> rows = {};
    std::vector<GuideRow> (*retells)() = nullptr;  // in place of fixed rows
    void (*ends)() = nullptr;                      // finished, skipped or broken off
    bool pauseFinishes = false;
};

class GuideStory {
  public:
    GuideStory(E_Guide id, GuideTale tale);
    static const GuideTale* Get(E_Guide id);
    static const std::map<E_Guide, GuideTale>& GetAll();
};

// Several chapters of one story. Until lets the story pass over a whole one, and over what its rows have behind them.
std::vector<GuideRow> Chapters(std::initializer_list<std::vector<GuideRow>> chapters);
std::vector<GuideRow> Until(bool (*holds)(), std::vector<GuideRow> rows);
