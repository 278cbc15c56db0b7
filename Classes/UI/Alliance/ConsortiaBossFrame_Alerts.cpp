// The skills of the Alliance Boss, and his rewards.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/Cells/SmallReward.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ListBox.h"

static const ConsortiaBossInfo& boss() { return GetMainPlayer()->GetConsortiaMySelf()->boss; }

// A skill as its cell and its description show it.
struct BossSkill {
    std::string icon, label, name, description;
    // Decides whether fill shows the ground behind the icon.
    bool isPosy = false;
};

// Gives nothing for an id that the tables don't know, and the skill's cell is then hidden.
static std::optional<BossSkill> skillOf(u16 id, const std::string& level) {
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(id);
    if (!skill) return std::nullopt;
    const std::string icon = TextOf(skill->Icon);
    return BossSkill{"icon/skillnew/" + icon + ".png", level, GetTextInfo(skill->NameId),
                     GetTextInfo(int(skill->TextId))};
}

// The result is indexed by E_Boss_Skill_Type. Slot 0, BossSkill_None, stays empty, and so does
// each kind that the boss lacks or the tables don't know.
static std::array<std::optional<BossSkill>, 5> skillsOf(const T_ConsortiaBoss& info) {
    const T_ConsortiaBossSettings& common = StaticDB::GetConsortiaBossSettings();
    std::array<std::optional<BossSkill>, 5> skills;
    skills[BossSkill_Common] = BossSkill{common.SkillIcon, "", GetTextInfo(common.Text), GetTextInfo(info.Text)};
    const T_TalentInfo* talent = StaticDB::GetTalentInfo(u16(info.Talent));
    const T_SkillInfo* skill = talent ? StaticDB::GetSkillInfo(talent->SkillID[0]) : nullptr;
    // The level comes from the talent's first skill and is used for both the talent and the soul
    // arms. Without that skill it's empty.
    const std::string level = skill ? FormatText(GetTextInfo(Phrase::Lv), {skill->Lvl}) : "";
    if (talent) skills[BossSkill_Talent] = skillOf(talent->SkillID[0], level);
    const SoulArmsSkillInfo* arms = StaticDB::GetSoulArmsSkillInfo(u16(info.SoularmsSkill));
    if (arms)
        skills[BossSkill_SoulArms] =
            BossSkill{arms->Image, level, GetTextInfo(arms->NameId), GetTextInfo(arms->TextId)};
    // Runes1 goes first, and Runes counts only when Runes1 is 0. The type of the row's owner then
    // picks the icon folder; type 0 is a posy and gets the ground behind it.
    const u16 rune = u16(info.Runes1 ? info.Runes1 : info.Runes);
    if (const T_EquipmentLvlInfo* row = StaticDB::GetRunesLvlInfoById(rune); row && row->owner)
        skills[BossSkill_Rune] =
            BossSkill{FormatText(row->owner->RunesType ? "icon/Runes/%d.png" : "icon/Posy/%d.png", {row->Icon}),
                      std::to_string(row->level), GetTextInfo(row->owner->NameID), GetTextInfo(row->TxtID),
                      !row->owner->RunesType};
    return skills;
}

// Indexed by the kind of skill, with an empty name for BossSkill_None, so the order must follow
// the enum.
static constexpr const char* Cells[] = {"", "BossCanvs", "TalentCanvs", "SoulArmsCanvs", "PosyCanvs"};

static void fill(D_Canvas& cell, const BossSkill& skill) {
    cell.Image("Img", skill.icon);
    // The label and the ground are optional, as not every cell has them.
    if (cell.GetControl("Label")) cell.Text("Label", skill.label);
    if (D_Control* ground = cell.GetControl("Bkg")) ground->setVisible(skill.isPosy);
}

void ConsortiaBossFrame::_initSkill() {
    const T_ConsortiaBoss* info = StaticDB::GetConsortiaBossInfoById(boss().boss);
    if (!info) return;
    const auto skills = skillsOf(*info);
    for (int kind = BossSkill_Common; kind <= BossSkill_Rune; ++kind) {
        auto* cell = Get<D_Canvas>(std::string("CanvasMain.SkillCanvs.") + Cells[kind]);
        cell->setVisible(skills[kind].has_value());
        if (skills[kind]) fill(*cell, *skills[kind]);
    }
}

// The panel is made visible first and filled afterwards, and _refreshSkillAlert may hide it again.
// For rewards the skill is ignored.
void ConsortiaBossFrame::RefreshAlert(E_BossAlert_Type type, E_Boss_Skill_Type skill) {
    if (!IsShow()) return;
    Visible({{"AlertCanvs", true},
             {"AlertCanvs.Alert.Skill", type == BossAlert_Skill},
             {"AlertCanvs.Alert.Reward", type == BossAlert_Reward}});
    if (type == BossAlert_Reward)
        _refreshRewardAlert();
    else
        _refreshSkillAlert(skill);
}

void ConsortiaBossFrame::_refreshSkillAlert(E_Boss_Skill_Type kind) {
    TextId("AlertCanvs.Alert.Title", Phrase::GoodToKnow);
    const T_ConsortiaBoss* info = StaticDB::GetConsortiaBossInfoById(boss().boss);
    if (!info) return;
    const std::optional<BossSkill> skill = skillsOf(*info)[kind];
    // RefreshAlert has already opened the panel, so it must be closed again when there's no such
    // skill. BossSkill_None ends here too.
    if (!skill) return HidePanel();
    // The panel has a cell for each kind in the same place; only that of the chosen kind stays
    // visible.
    for (int other = BossSkill_Common; other <= BossSkill_Rune; ++other)
        Visible(std::string("AlertCanvs.Alert.Skill.Canvas.") + Cells[other], other == kind);
    fill(*Get<D_Canvas>(std::string("AlertCanvs.Alert.Skill.Canvas.") + Cells[kind]), *skill);
    Text("AlertCanvs.Alert.Skill.Canvas.NameLabel", skill->name);
    CentreRow(Get<D_Canvas>("AlertCanvs.Alert.Skill.Canvas"), 5);
    ScrollText("AlertCanvs.Alert.Skill.CommentLabel", skill->description);
}

// ---- rewards

// reward: null hides the cell
static void show(D_Canvas& cell, const TypeResInfoBig* reward) {
    cell.setVisible(reward);
    if (!reward) return;
    ShowSmallReward(cell, *reward);
    cell.Get("Item")->SetTouchEnable(true);
    // The id is copied, because the reward may lie in m_vecAlertRewards, which is cleared and
    // filled anew while the cell lives on.
    cell.Click("Item", [item = reward->id] {
        ConsortiaBossFrame::m_pThis->SetPopFrame(ItemInfoPopFrame::m_pThis);
        ItemInfoPopFrame::m_pThis->Show(item, 0);
    });
}

void ConsortiaBossFrame::_initRewardInfo() {
    const T_ConsortiaBoss* info = StaticDB::GetConsortiaBossInfoById(boss().boss);
    if (!info) return;
    for (const auto& [path, rewards] :
         {std::pair("CanvasMain.RightCanvas.Presonal", &info->R2), {"CanvasMain.RightCanvas.Team", &info->R0}}) {
        auto* row = Get<D_Canvas>(path);
        const std::vector<D_Canvas*> cells = CanvasesIn(row);
        // Cells without a reward are hidden: with five cells and three rewards, the last two
        // vanish. Rewards beyond the last cell aren't shown.
        for (size_t i = 0; i < cells.size(); ++i) show(*cells[i], i < rewards->size() ? &(*rewards)[i] : nullptr);
        CentreRow(row, 13);
    }
}

// Lists the rewards for all bosses that were beaten since the last claim, each kind once.
void ConsortiaBossFrame::_refreshRewardAlert() {
    constexpr int Won = 31704;
    constexpr size_t PerRow = 5;
    TextId("AlertCanvs.Alert.Title", Won);
    // The list is a member because _claim checks the bag against it later; it must be emptied
    // here, or the amounts would add up with each refresh.
    m_vecAlertRewards.clear();
    // With taken at 2 and earned at 5, the rewards of bosses 3, 4 and 5 are gathered. An id
    // without a row is passed over.
    for (int id = boss().taken + 1; id <= boss().earned; ++id) {
        const T_ConsortiaBoss* info = StaticDB::GetConsortiaBossInfoById(u8(id));
        if (!info) continue;
        for (const TypeResInfoBig& reward : info->R0) AddReward(m_vecAlertRewards, reward);
    }
    auto* list = Get<D_ListBox>("AlertCanvs.Alert.Reward.ItemListBox");
    // Rounds up to full rows: 7 rewards give (7 + 4) / 5 = 2 rows.
    list->Build(int(m_vecAlertRewards.size() + PerRow - 1) / PerRow);
    // Runs over all cells, not just the rewards, so that the rest of the last row is hidden. With
    // 7 rewards, number 6 goes to row 1 as Item_1, and the cells 7 to 9 are hidden.
    for (size_t i = 0; i < size_t(list->Count()) * PerRow; ++i) {
        auto* cell = list->Data(int(i / PerRow))->Get<D_Canvas>(FormatText("Item_%d", {i % PerRow}));
        show(*cell, i < m_vecAlertRewards.size() ? &m_vecAlertRewards[i] : nullptr);
    }
}

void ConsortiaBossFrame::_claim() {
    constexpr int NoRoom = 167016;
    std::vector<ItemInfo> items;
    // Only items take room in the bag, so other kinds of reward aren't checked. The amount is
    // clamped to fit 16 bits: 70000 becomes 65535, and a negative one 0.
    for (const TypeResInfoBig& reward : m_vecAlertRewards)
        if (reward.kind == GoodsKind::Item) items.push_back({reward.id, u16(std::clamp(reward.amount, 0, UINT16_MAX))});
    // Despite its name, the check gives zero when the items fit; only then is the server asked for
    // the reward.
    if (!CItemMgr::m_pThis->CheckAddBunchItemToBagValid(items)) return RequestConsortiaBossReward();
    // Nothing has been claimed at this point, so the panel comes back with the next answer about
    // the boss, once the player has made room.
    HidePanel();
    ShowMsg(NoRoom);
}
