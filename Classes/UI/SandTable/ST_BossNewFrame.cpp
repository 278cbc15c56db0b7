/*
 * Lets the player set the strength of the newer boss, one level for each skill, and attack him
 * with that choice. The levels are kept in s_choice together with the boss id, and points are
 * worked out from them. _initData builds a row per skill; _update checks that rows and choice
 * still fit the present boss and starts over if not; _pick changes a level and delays the redraw.
 * The points already won, held by PuzzlePlayer, decide which boxes can be opened and whether an
 * attack needs a confirmation.
 */
#include "Classes/UI/SandTable/ST_BossNewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Common/OfUser.h"
#include "Classes/UI/SandTable/ST_BossFrame.h"
#include "Classes/UI/SandTable/VisitorComes.h"
#include "engine/Action.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr const char* Points = "Main.Btm.SelNum.Num";
constexpr int Levels = 5;
constexpr int Flash = 363;  // of a level that is chosen

namespace {

struct Choice {
    u32 boss = 0;
    std::array<int, 10> levels{};  // by skill, from 0
};
OfUser<Choice> s_choice;

}  // namespace

static const PuzzlePlayer::Boss& boss() { return GetPuzzlePlayer()->GetBoss(); }
// The full score: a boss with 3 skills has 3 * 5 = 15 points.
static int most() { return Levels * int(boss().skills.size()); }

// Gives the skill for a slot and a level counted from 0. A slot, pool or level that doesn't exist
// gives 0, which the callers take as no skill; the cast makes a negative level fail the range
// check too.
static int skillAt(size_t slot, int level) {
    const T_ST_BossSkill* pool =
        slot < boss().skills.size() ? StaticDB_ST::GetSTBossSkill(boss().skills[slot]) : nullptr;
    return pool && size_t(level) < pool->SkillID.size() ? pool->SkillID[size_t(level)] : 0;
}

void ST_BossNewFrame::_initUI() {
    Click("Main.Close", [this] { Close(true); });
    Click("Main.Info", [this](D_Control* button) { _onClickButtonInfo(button); });
    Click("Main.Btm.Btn", &ST_BossNewFrame::_challenge);
}

void ST_BossNewFrame::_setText() {
    NotePlace(*this, "Main.Img");
    TextId("Main.Title", 167001);
    TextId("Main.Content.Label", 167011);
    TextId("Main.Btm.Tip", 167015);
    TextId("Main.Btm.Btn.Label", Phrase::Challenge);
    TextId("Main.Btm.Integral.Max.Label", 167009);
    TextId("Main.Btm.SelNum.Label", 167010);
}

void ST_BossNewFrame::_initData() {
    // Another boss puts the slots back to level 0, while reopening for the same boss keeps the
    // choice.
    if (s_choice->boss != boss().id) *s_choice = {boss().id};
    auto* list = Get<D_ListBox>("Main.List");
    list->RemoveAll();
    for (size_t slot = 0; slot < boss().skills.size(); ++slot) {
        D_Canvas* row = list->Append();
        for (int level = 0; level < Levels; ++level)
            row->Click(FormatText("Item.a%d", {level + 1}), [this, slot, level] { _pick(slot, level); });
    }
    Listen({SandTableBossChanged, SandTableChanged}, &ST_BossNewFrame::_update);
    // A redraw still waiting from _pick would make _update skip _updateSkills, and the new rows
    // would stay unfilled.
    Get(Points)->stopAllActions();
    _update();
    Enter();
}

void ST_BossNewFrame::Enter() {
    for (size_t slot = 0; slot < boss().skills.size(); ++slot) _picked(slot).PlayUIEffect(Flash);
    VisitorComes(*this, {"Main"}, "Main.Img");
}

// Levels count from 0 but are worth one point more, and a slot without a skill adds nothing. Three
// skills at levels 0, 2 and 4 give 1 + 3 + 5 = 9.
int ST_BossNewFrame::_points() const {
    int points = 0;
    for (size_t slot = 0; slot < boss().skills.size(); ++slot)
        if (skillAt(slot, s_choice->levels[slot])) points += s_choice->levels[slot] + 1;
    return points;
}

std::vector<int> ST_BossNewFrame::_skills() const {
    std::vector<int> skills;
    for (size_t slot = 0; slot < boss().skills.size(); ++slot)
        if (const int skill = skillAt(slot, s_choice->levels[slot])) skills.push_back(skill);
    return skills;
}

void ST_BossNewFrame::_update() {
    const T_ST_Boss* info = StaticDB_ST::GetSTBossInfo(boss().id);
    if (!IsNewBoss() || !info) return Close(false);  // boxes that are reached can be opened when the boss is gone
    // _initData stores the new id and makes one row per skill before it calls _update again. Both
    // tests are false then, so the two methods don't call each other endlessly.
    const bool isAnother =
        s_choice->boss != boss().id || Get<D_ListBox>("Main.List")->Count() != int(boss().skills.size());
    if (isAnother) return _initData();
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(info->MonsterId))) {
        Image("Main.Img", GetHeroPortrait(*hero));
        TextId("Main.Info.Label", hero->NameID);
    }
    Get("Main.Info")->setTag(info->BOSS_text.empty() ? 0 : info->BOSS_text[0]);
    Text("Main.Time.Label", FormateTime(u32(TimeLeft(boss().end)), Time_Seconds, true));
    const bool isOver = int(boss().points) >= most();
    Visible({{"Main.Content", isOver},
             {"Main.Btm.Tip", isOver},
             {"Main.List", !isOver},
             {"Main.Btm.SelNum", !isOver},
             {"Main.Btm.Btn", !isOver}});
    // A running action is the delayed redraw of _pick, which calls _updateSkills itself; an update
    // now would cut its delay short.
    if (!Get(Points)->runningActions()) _updateSkills();
    _updateBoxes();
}

void ST_BossNewFrame::_updateSkills() {
    constexpr int PointsText = 167014;
    auto* list = Get<D_ListBox>("Main.List");
    for (int slot = 0; slot < std::min(list->Count(), int(boss().skills.size())); ++slot) {
        auto* row = list->Data(slot)->Get<D_Canvas>("Item");
        row->setVisible(StaticDB_ST::GetSTBossSkill(boss().skills[size_t(slot)]));
        const int chosen = s_choice->levels[size_t(slot)];
        const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(skillAt(size_t(slot), chosen)));
        row->Text("Label", skill ? GetTextInfo(skill->TextId) : "");
        // Marks count from 1, levels from 0. With chosen at 2, mark 3 gets b2.png, marks 1 to 3
        // take the plain number pictures, and marks 4 and 5 those with an underscore.
        row->ForEach("a%d", 1, Levels, [=](D_Canvas& mark, int level) {
            mark.Image("b", level == chosen + 1 ? "ui/res/smain/b2.png" : "ui/res/smain/b1.png");
            mark.Image("b1", FormatText(level <= chosen + 1 ? "ui/res/smain/%d.png" : "ui/res/smain/%d_.png", {level}));
        });
    }
    // Both bars share one scale: p1 stands for the present choice and p2 for the points already
    // won. At the full score there is nothing left to choose, so p1 is emptied.
    for (auto [path, points] : {std::pair("Main.Btm.Integral.p1", int(boss().points) >= most() ? 0 : _points()),
                                {"Main.Btm.Integral.p2", int(boss().points)}}) {
        Get<D_ProgressEx>(path)->SetMaximum(std::max(most(), 1));
        Get<D_ProgressEx>(path)->SetContentValue(points);
    }
    TextId(Points, PointsText, _points());
    Text("Main.Btm.Integral.Max.Num", "%d", i64(boss().points));
}

// Each box ends a little beyond the points of the bar that open it.
void ST_BossNewFrame::_placeBox(D_Control& box, int points) {
    constexpr int Beyond = 10;
    const D_Control* bar = Get("Main.Btm.Integral.p1");
    // On a bar 300 wide, 9 of 15 points give 180, and the margin is added after that. The limit
    // holds a tier above the full score at the end of the bar.
    const int way = std::min(bar->_width() * points / std::max(most(), 1), bar->_width()) + GetFixedPos(Beyond);
    box.setPositionX(bar->getPositionX() + float(way - box._width()));
}

// The layout has the first box, from which the others are made.
void ST_BossNewFrame::_updateBoxes() {
    constexpr u16 Glow = 310;
    const T_ST_Boss* info = StaticDB_ST::GetSTBossInfo(boss().id);
    auto* row = Get<D_Canvas>("Main.Btm.Integral.Box");
    // Boxes made for an earlier boss stay in the row, so they are hidden first, and only those
    // with both a tier and a state are shown again.
    for (D_Control* box : row->GetControls()) box->setVisible(false);
    for (size_t i = 0; i < std::min(info->tiers.size(), boss().boxes.size()); ++i) {
        const std::string name = FormatText("b%d", {int(i + 1)});
        const bool isNew = !row->GetControl(name);
        if (isNew) row->Append(row->Get<D_Canvas>("b1")->Clone(), name);
        auto* box = row->Get<D_Canvas>(name);
        const bool isOpen = boss().boxes[i] == 1, isReached = boss().points >= info->tiers[i].Num;
        box->setVisible(true);
        box->Text("Num", "%d", int(info->tiers[i].Num));
        box->Image("Img", isOpen ? "ui/res/dunge/box1_open.png" : "ui/res/domain/box1.png");
        box->Get("Img")->SetTouchEnable(!isOpen);
        _placeBox(*box, info->tiers[i].Num);
        box->Click("Img", [this, i] { _openBox(i); });
        const int glows = isReached && !isOpen;
        // The tag remembers the glow that was set last, so the effect is touched only when it
        // changes and not at each refresh. A new box is a copy of b1, whose tag says nothing about
        // the copy's own glow.
        if (isNew || box->getTag() != glows)
            box->Get("Img")->ResetEffectTags(glows ? std::vector{Glow} : std::vector<u16>{});
        box->setTag(glows);
    }
}

D_Control& ST_BossNewFrame::_picked(size_t slot) {
    const int level = s_choice->levels[slot];
    return *Get<D_ListBox>("Main.List")->Data(int(slot))->Get(FormatText("Item.a%d", {level + 1}));
}

// The effect must stop before the level changes, because _picked finds the mark through the stored
// level. Stopping the label's actions drops an earlier redraw, so quick taps lead to a single one,
// 0.45 seconds after the last.
void ST_BossNewFrame::_pick(size_t slot, int level) {
    _picked(slot).StopUIEffect();
    s_choice->levels[slot] = level;
    _picked(slot).PlayUIEffect(Flash);
    Get(Points)->stopAllActions();
    Get(Points)->runAction(
        engine::act::sequence({engine::act::delay(0.45f), engine::act::call([this] { _updateSkills(); })}));
}

// An opened box does nothing, and one whose points aren't reached shows its reward instead. Boxes
// count from 0 here but from 1 in the request.
void ST_BossNewFrame::_openBox(size_t box) {
    constexpr int OfBoss = 4;
    const T_ST_Boss* info = StaticDB_ST::GetSTBossInfo(boss().id);
    if (!info || box >= info->tiers.size() || boss().boxes[box] == 1) return;
    if (boss().points >= info->tiers[box].Num) return RequestUnearthlyOpenBox(OfBoss, u16(box + 1));
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    ItemInfoPopFrame::m_pThis->Show(info->tiers[box].Reward, ItemInfoPop_Item, 0);
}

// Asks first if the player has beaten the boss at this strength already, because he wouldn't gain anything.
void ST_BossNewFrame::_challenge() {
    constexpr i64 Nobody = -1;
    // The skills are read when the attack starts, not when the question appears. With 9 points
    // won, a choice worth 9 brings up the question and one worth 10 attacks at once.
    const auto attack = [this] { my<Player_ModeBattles>()->AttackSandTableBoss(0, Nobody, _skills()); };
    if (_points() > int(boss().points)) return attack();
    AlertPopFrame::m_pThis->Show(Pop_SandTableBoss, {}, this, [attack] {
        AlertPopFrame::m_pThis->Close(false);
        attack();
    });
}
