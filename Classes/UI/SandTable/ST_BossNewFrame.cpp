#include "Classes/UI/SandTable/ST_BossNewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Common/OfUser.h"
#include "Classes/UI/SandTable/ST_BossFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr int Levels = 5;
constexpr size_t MostBoxes = 10;

namespace {

struct Choice {
    u32 boss = 0;
    std::array<int, 10> levels{};  // by skill, from 0
};
OfUser<Choice> s_choice;

}  // namespace

static const PuzzlePlayer::Boss& boss() { return GetPuzzlePlayer()->GetBoss(); }
static int most() { return Levels * int(boss().skills.size()); }

static int skillAt(size_t slot, int level) {
    const T_ST_BossSkill* pool =
        slot < boss().skills.size() ? StaticDB_ST::GetSTBossSkill(boss().skills[slot]) : nullptr;
    return pool && size_t(level) < pool->SkillID.size() ? pool->SkillID[size_t(level)] : 0;
}

void ST_BossNewFrame::_initUI() {
    Click("Btm.Btn", &ST_BossNewFrame::_challenge);
    for (size_t box = 0; box < MostBoxes; ++box)
        if (GetControl(FormatText("Btm.Box.b%d", {int(box + 1)})))
            Click(FormatText("Btm.Box.b%d", {int(box + 1)}), [this, box] { _openBox(box); });
}

void ST_BossNewFrame::_setText() {
    TextId("Content", 167011);
    TextId("Btm.Btn.Label", Phrase::Challenge);
    TextId("Btm.MaxLabel", 167009);
    TextId("Btm.SelLabel", 167010);
}

void ST_BossNewFrame::_initData() {
    constexpr int Title = 167001;
    SetTitle(GetTextInfo(Title));
    if (s_choice->boss != boss().id) *s_choice = {boss().id};
    auto* list = Get<D_ListBox>("List");
    list->RemoveAll();
    for (size_t slot = 0; slot < boss().skills.size(); ++slot) {
        D_Canvas* row = list->Append();
        for (int level = 0; level < Levels; ++level)
            row->Click(FormatText("a%d", {level + 1}), [this, slot, level] { _pick(slot, level); });
    }
    Listen({SandTableBossChanged, SandTableChanged}, &ST_BossNewFrame::_update);
    _update();
}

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
    if (!GetPuzzlePlayer()->HasBoss() || !IsNewBoss() || !info) return Close(false);
    if (const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(info->MonsterId))) {
        Image("Img", GetHeroHeadIcon(*hero));
        TextId("Name", hero->NameID);
    }
    Get("#ButtonInfo")->setTag(info->BOSS_text.empty() ? 0 : info->BOSS_text[0]);
    Text("Time", FormateTime(u32(TimeLeft(boss().end)), Time_Seconds, true));
    const bool isOver = int(boss().points) >= most();
    Visible({{"Content", isOver}, {"List", !isOver}, {"Btm.Btn", !isOver}});
    _updateSkills();
    _updateBoxes();
}

void ST_BossNewFrame::_updateSkills() {
    constexpr int Points = 167014;
    auto* list = Get<D_ListBox>("List");
    for (int slot = 0; slot < std::min(list->Count(), int(boss().skills.size())); ++slot) {
        D_Canvas* row = list->Data(slot);
        const int chosen = s_choice->levels[size_t(slot)];
        const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(skillAt(size_t(slot), chosen)));
        row->Text("Label", skill ? GetTextInfo(skill->TextId) : "");
        for (int level = 0; level < Levels; ++level)
            row->Image(FormatText("a%d.b1", {level + 1}),
                       level <= chosen ? "ui/res/common/star01.png" : "ui/res/common/star02.png");
    }
    for (auto [path, points] : {std::pair("Btm.p1", _points()), {"Btm.p2", int(boss().points)}}) {
        Get<D_ProgressEx>(path)->SetMaximum(std::max(most(), 1));
        Get<D_ProgressEx>(path)->SetContentValue(points);
    }
    TextId("Btm.SelNum", Points, _points());
    TextId("Btm.MaxNum", Points, i64(boss().points));
}

void ST_BossNewFrame::_updateBoxes() {
    const T_ST_Boss* info = StaticDB_ST::GetSTBossInfo(boss().id);
    for (size_t box = 0; box < MostBoxes; ++box) {
        auto* canvas = dynamic_cast<D_Canvas*>(GetControl(FormatText("Btm.Box.b%d", {int(box + 1)})));
        if (!canvas) return;
        const bool isThere = box < info->tiers.size();
        canvas->setVisible(isThere);
        if (!isThere) continue;
        const bool isOpen = boss().boxes[box] == 1, isReached = boss().points >= info->tiers[box].Num;
        canvas->Text("Num", "%d", int(info->tiers[box].Num));
        canvas->Image("Img", isOpen ? "ui/res/dunge/box1_open.png" : "ui/res/domain/box1.png");
        canvas->Get("Img")->SetGray(isOpen);
        canvas->Visible("Ready", isReached && !isOpen);
    }
}

void ST_BossNewFrame::_pick(size_t slot, int level) {
    s_choice->levels[slot] = level;
    _updateSkills();
}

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
    const auto attack = [this] { my<Player_ModeBattles>()->AttackSandTableBoss(0, Nobody, _skills()); };
    if (_points() > int(boss().points)) return attack();
    AlertPopFrame::m_pThis->Show(Pop_SandTableBoss, {}, this, [attack] {
        AlertPopFrame::m_pThis->Close(false);
        attack();
    });
}
