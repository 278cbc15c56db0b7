// The page of a spell: its effect, the gains of its next level, and its upgrade.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Building/ArabicValue.h"
#include "Classes/UI/Building/PropRoomFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

// Properties by the codes in a spell's "Display".
struct Property {
    // The id of the text that names the property in its row.
    int text;
    // Points to the field of a level that holds the value. Its type decides the display: i32 and
    // u16 appear as whole numbers, float as a percentage.
    std::variant<i32 T_MagicLvlInfo::*, u16 T_MagicLvlInfo::*, float T_MagicLvlInfo::*> value;
};
static const std::map<int, Property> Properties{
    {1, {34022, &T_MagicLvlInfo::FixedAssault}},
    {2, {34021, &T_MagicLvlInfo::Assault}},
    {3, {34024, &T_MagicLvlInfo::FixedBlood}},
    {4, {34023, &T_MagicLvlInfo::RestorationBlood}},
    {5, {34028, &T_MagicLvlInfo::FixedBuildAssault}},
    {6, {34027, &T_MagicLvlInfo::BuildAssault}},
    {7, {34037, &T_MagicLvlInfo::Invincible}},
    {8, {34033, &T_MagicLvlInfo::AddSpeed}},
    {9, {34034, &T_MagicLvlInfo::AddMove}},
    {10, {34025, &T_MagicLvlInfo::AddAttack}},
    {11, {34030, &T_MagicLvlInfo::ReduceBlood}},
    {12, {34026, &T_MagicLvlInfo::MagicTime}},
    {13, {34032, &T_MagicLvlInfo::ReduceAttack}},
    {15, {34035, &T_MagicLvlInfo::ResurrectionNum}},
    {16, {34036, &T_MagicLvlInfo::EffectTime}},
    {17, {34031, &T_MagicLvlInfo::DOT}},
    {18, {34038, &T_MagicLvlInfo::Num}},
};

// The gain stands apart from the present value: 100 now and 120 next give "100 + 20". Without a
// next level, or with an equal value there, only "100" remains.
static std::string Compare(int now, std::optional<int> next) {
    return next && *next != now ? FormatText("%d + %d", {now, *next - now}) : std::to_string(now);
}

// Compares values that are parts of 1. A gain that rounding would hide isn't shown.
static std::string Compare(float now, std::optional<float> next) {
    constexpr float Tiny = 0.005f;
    // The small addition lifts values that float stores slightly too low. It is worth 0.001 of a
    // percent, so it matters only at the edge of rounding.
    const double percent = (now + 0.00001) * 100;
    const float gain = next ? float(*next - now + 0.00001) : 0;
    // The test amounts to a gain of less than 0.005, half a percentage point, in either direction.
    // From 0.2 to 0.204 the text is "20.0%", from 0.2 to 0.25 it is "20.0% + 5.0%". Without a next
    // level the gain is 0 and ends here too.
    if (std::abs(gain) + Tiny < 2 * Tiny) return FormatText("%0.1f%%", {percent});
    return FormatText("%0.1f%% + %0.1f%%", {percent, gain * 100});
}

// The id is stored before the checks, and _upgrade later reads it to know which spell to improve.
// Without a building the page isn't filled, since _showUpgrade reads the building's level.
void PropRoomFrame::_showMagicInfo(int id) {
    m_nSelectMagicId = id;
    const T_MagicInfo* magic = StaticDB::GetMagicInfo(u16(id));
    const int level = my<Player_Magic>()->GetMagicLevel(id);
    const T_MagicLvlInfo* now = StaticDB::GetMagicLvlInfo(u16(id), u8(level));
    if (!magic || !now || !m_pBuilding) return;
    const std::string name = GetTextInfo(now->NameID);
    // A spell with five levels is complete at level 5 and titled "Lv 5"; at level 3 the title
    // shows the step "(Lv3 - 4)".
    const bool isComplete = int(magic->levels.size()) <= level;
    SetTitle(isComplete ? FormatText("%s Lv %d", {name, level})
                        : FormatText("%s (Lv%d - %d)", {name, level, level + 1}));
    auto& top = *Get<D_Canvas>("CanvasInfo.CanvsTop");
    top.Text("LabelName", name);
    top.Text("LabelLvl", "Level %d", level);
    top.Image("CanvasItem.IconImg", magic->ImageIcon);
    TextId("CanvasInfo.ContentCanvs.ContentLabel", now->TextId);
    _showProperties(*magic, level);
    _showUpgrade(*magic, level);
    _showMain(false);
}

void PropRoomFrame::_showProperties(const T_MagicInfo& magic, int level) {
    // Levels count from 1 but the vector from 0, so the level must be at least 1. At level 3 of 5,
    // index 2 is the present level and index 3 the next; at level 5 there is no next.
    const T_MagicLvlInfo& now = magic.levels[level - 1];
    const T_MagicLvlInfo* next = level < int(magic.levels.size()) ? &magic.levels[level] : nullptr;
    auto& list = *Get<D_ListBox>("CanvasInfo.CanvsTop.InfoListBox");
    list.RemoveAll();
    for (int code : magic.Display) {
        // The row is appended before the code is looked up, so a code without an entry in
        // Properties still takes up a row, with its labels not set here.
        D_Canvas& row = *list.Append();
        const auto property = Properties.find(code);
        if (property == Properties.end()) continue;
        row.TextId("ItemTypeLabel", property->second.text);
        // Floats stay floats and reach the Compare for percentages. Both integer types become int,
        // so that one Compare serves them and the subtraction is signed.
        row.Text("ItemValueLabel", std::visit(
                                       [&](auto member) {
                                           using Value = std::decay_t<decltype(now.*member)>;
                                           using Shown = std::conditional_t<std::is_same_v<Value, float>, float, int>;
                                           return Compare(Shown(now.*member),
                                                          next ? std::optional<Shown>(next->*member) : std::nullopt);
                                       },
                                       property->second.value));
        if (IsArial()) row.Get<D_Label>("ItemTypeLabel")->SetHorizontalAlignment(Text_Right);
        PlaceArabicValue(row, "ItemTypeLabel", 70, "ItemValueLabel", 140);
    }
}

void PropRoomFrame::_showUpgrade(const T_MagicInfo& magic, int level) {
    const T_MagicLvlInfo& now = magic.levels[level - 1];
    const int upgrading = my<Player_Magic>()->GetUpgradeMagicId();
    const bool isUpgraded = magic.SkillID == upgrading;
    // This tests the building level of the spell as a whole, while _upgrade tests the one of the
    // current level. The button can therefore be visible and the tap still be answered with a
    // message about the building.
    const bool canUpgrade = now.UpgradeTime >= 1 && m_pBuilding->level >= magic.BuildLevel;
    auto& upgrade = *Get<D_Canvas>("CanvasInfo.CanvsTop.CanvasUpgrade");
    upgrade.Visible({{"UpgradeBtn", canUpgrade && !isUpgraded},
                     {"FinishBtn", isUpgraded},
                     {"TimeLabelTip", canUpgrade || isUpgraded},
                     {"TimeLabel", canUpgrade || isUpgraded}});
    PlaceArabicValue(upgrade, "TimeLabelTip", 173, "TimeLabel", 8);
    // The price and duration below belong to an upgrade that hasn't begun, so a running one leaves
    // here.
    if (isUpgraded) return Update(0);
    // The button stays touchable while another upgrade makes it grey, because _upgrade has an
    // answer for that case: the offer to finish the running one.
    upgrade.Get("UpgradeBtn")->SetTouchEnable(true);
    upgrade.Grey("UpgradeBtn.ImgBkg", upgrading > 0);
    upgrade.Price("UpgradeBtn.NumLabel", now.UpgradeGold, GetMainPlayer()->GetMoney());
    upgrade.Text("TimeLabel", FormateTime(u32(now.UpgradeTime), Time_Seconds, true));
}

// Only one spell can be improved at a time, so a running upgrade must be finished first.
void PropRoomFrame::_upgrade() {
    constexpr int NeedsLevel = 34016;
    if (my<Player_Magic>()->GetUpgradeMagicId() > 0) {
        // The price follows from the time that is left, so it is worked out anew at each call.
        const int price = my<Player_Wealth>()->TimeExchange(int(my<Player_Magic>()->GetUpgradeMagicTime()));
        return PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_SpeedUpSpell, {0}, this);
    }
    const int id = m_nSelectMagicId;
    // The cost and the needed building level are stored with the level that the spell leaves, not
    // with the one it reaches.
    const auto* level = StaticDB::GetMagicLvlInfo(u16(id), u8(my<Player_Magic>()->GetMagicLevel(id)));
    if (!level) return;
    if (m_pBuilding->level < level->UpgradeBuildLevel)
        return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NeedsLevel), {level->UpgradeBuildLevel}));
    // The payment starts here only if this call returns false. The spell's id goes along as the
    // single parameter that PayAlert_UpgradeSpell expects.
    if (!Player_Res::AlertSupplyWithItemToType({{Pay_Money, level->UpgradeGold}}, PayAlert_UpgradeSpell, {id}))
        PayAlertFrame::m_pThis->DoPay(Pay_Money, level->UpgradeGold, PayAlert_UpgradeSpell, {id}, this);
}
