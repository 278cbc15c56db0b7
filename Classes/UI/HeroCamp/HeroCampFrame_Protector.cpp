// The protector of a camp: his bonuses, and his next level.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "Classes/UI/Payment/PayType.h"

constexpr const char* UpgradeButton = "UpGradeCanvas.BottomCanvs.UpGradeBtn";

// Level 0 is read as level 1, so a camp that isn't activated yet shows the values of its first
// level. The result can be null, as for a level beyond the table, and callers test for that.
static const T_HeroCampLvlInfo* levelOf(const T_HeroCamp& camp, int level) {
    return StaticDB::GetHeroCampLvlInfo(camp.TypeId, u16(std::max(level, 1)));
}

// ---- bonuses

static std::vector<T_HeroProperty> attributesOf(const T_HeroCampLvlInfo& level) {
    std::vector<T_HeroProperty> rows;
    // Sets the order of the rows on screen, which differs from the order in the table: the first
    // row shows attributes[1], the second attributes[0].
    for (int place : {1, 0, 5, 4, 6, 3, 2})
        rows.push_back({.attr = Hero::ConvertToHeroAttr(u8(place)),
                        .value = T_HeroProperty::None,
                        .add = level.attributes[place]});
    return rows;
}

void HeroCampFrame::_updateInfo() {
    constexpr int Attributes = 125508, Repress = 125514, Skill = 125645;
    const T_HeroCampLvlInfo* level = levelOf(*m_pCurCamp, _level());
    if (!level) return;
    auto* canvas = Get<D_Canvas>("InfoCanvs.BaseCanvs");
    canvas->Text("SkillCanvs.Canvs_1.Lvl", "Lv %d", level->aLv);
    canvas->TextId("InfoCanvas.Info_1.Title", Attributes);
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")->SetDatas(attributesOf(*level), {.showArrow = false});

    canvas->Text("SkillCanvs.Canvs_2.Lvl", "Lv %d", level->RepressLv.level);
    canvas->TextId("InfoCanvas.Info_2.Title", Repress);
    ScrollText("InfoCanvs.BaseCanvs.InfoCanvas.Info_2.Label",
               FormatText(GetTextInfo(level->RepressText), {level->RepressLv.attack, level->RepressLv.defence}));

    canvas->Text("SkillCanvs.Canvs_3.Lvl", "Lv %d", level->CaSkill.level);
    canvas->TextId("InfoCanvas.Info_3.Title", Skill);
    if (const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(level->CaSkill.id))) {
        canvas->TextId("InfoCanvas.Info_3.Name", skill->NameId);
        canvas->Image("SkillCanvs.Canvs_3.Bkg", "icon/skill/%s.png", skill->Icon.data());
        ScrollText("InfoCanvs.BaseCanvs.InfoCanvas.Info_3.Label", GetTextInfo(int(skill->TextId)));
    }
    // Applies m_infoTab to the controls. SetCurHeroCampId sets that field without touching them,
    // so without this call the old page would stay visible.
    _setInfoTab(m_infoTab);
}

void HeroCampFrame::_setInfoTab(E_HeroCampFrame_InfoTab tab) {
    m_infoTab = tab;
    auto* canvas = Get<D_Canvas>("InfoCanvs.BaseCanvs");
    // The loop value serves both as the enum value and as the number in the control names, so the
    // two must stay in step.
    for (int i = CampInfo_Attributes; i <= CampInfo_Skill; ++i) {
        canvas->Visible(FormatText("SkillCanvs.Canvs_%d.Sel", {i}), i == tab);
        canvas->Visible(FormatText("InfoCanvas.Info_%d", {i}), i == tab);
    }
}

// ---- the next level

void HeroCampFrame::_updateUpGrade() {
    const T_HeroCampLvlInfo *now = levelOf(*m_pCurCamp, _level()), *next = levelOf(*m_pCurCamp, _level() + 1);
    // There is no next level after the last upgrade. The refresh that follows the server's answer
    // then ends here and returns to the info tab.
    if (!next) return ChangeTab(CampTab_Info);
    auto* gains = Get<D_Canvas>("UpGradeCanvas.AtrCanvs");
    gains->Text("Canvs_1.Lvl", "%d", _level());
    gains->Text("Canvs_2.Lvl", "%d", _level() + 1);
    if (const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(next->CaSkill.id)))
        gains->Image("Info_3.Img", "icon/skill/%s.png", skill->Icon.data());
    const std::array<std::pair<int, int>, 3> levels{{{now->aLv, next->aLv},
                                                     {now->RepressLv.level, next->RepressLv.level},
                                                     {now->CaSkill.level, next->CaSkill.level}}};
    // Finds the first bonus whose level changes. With attributes 4 to 4, repress 4 to 5 and skill
    // 4 to 4, it points at the second pair, so only Info_2 shows the old and new level side by
    // side. If nothing changes, it is the end and no page matches.
    const auto* rising = std::ranges::find_if(levels, [](const auto& level) { return level.first != level.second; });
    gains->ForEach("Info_%d", 1, 3, [&](D_Canvas& page, int n) {
        const auto& [from, to] = levels[n - 1];
        const bool rises = &levels[n - 1] == rising;  // each level raises one bonus
        page.Visible({{"up", rises}, {"Lvl", !rises}});
        page.Text("Lvl", "Lv %d", to);
        page.Text("up.Lvl_1", "Lv %d", from);
        page.Text("up.Lvl_2", "Lv %d", to);
    });

    auto* costs = Get<D_Canvas>("UpGradeCanvas.BottomCanvs.CanvasItems");
    // The price of the next level stands in the row of the current one, so this reads now, not
    // next. checkUpgrade uses the same row.
    costs->ForEach("ItemNewCanvas%d", 1, 2, [&](D_Canvas& cell, int n) {
        cell.setVisible(n <= int(now->Resources.size()));
        // Shows what will really be taken, which may be reputation in place of merit.
        if (cell.isVisible()) ItemIn(cell, true).SetTypeResInfoBig(PayableCost(now->Resources[n - 1]), true, 0, true);
    });
    PlaceRow(costs, Gaps_Between);
    Visible(UpgradeButton);
    // A refresh while a request is under way must not enable the button again, so both its touch
    // and its colour follow m_bUpgradeSent.
    Get(UpgradeButton)->SetTouchEnable(!m_bUpgradeSent);
    _enableBtn(UpgradeButton, m_bUpgradeSent ? CampCost_Short : getUpgradeCostStatus(now->Resources));
}

// Returns true only if the price is covered as it stands. On false, _canPay has shown a message or
// opened the payment, unless there is no camp or no level data.
bool HeroCampFrame::checkUpgrade() {
    constexpr int TooLittle = 34456;
    const T_HeroCampLvlInfo* level = m_pCurCamp ? levelOf(*m_pCurCamp, _level()) : nullptr;
    return level && _canPay(level->Resources, PayAlert_UpgradeProtector, TooLittle);
}

void HeroCampFrame::DoReqUpgrade(u8 paid) {
    // Lets one request through at a time, whether it comes from the button or from the payment
    // callback. The flag is cleared by the server's answer, by a resumed session, and when the
    // frame closes or is set up again.
    if (!m_pCurCamp || m_bUpgradeSent) return;
    m_bUpgradeSent = true;
    RequestProtectorUpgrade(_camp(), paid);
    Get(UpgradeButton)->SetTouchEnable(false);
    _enableBtn(UpgradeButton, CampCost_Short);
}

void HeroCampFrame::Server_RespProtectorUpgrade(MSG_RESP_PROTECTOR_UPGRADE*) {
    // Cleared before Refresh, so that _updateUpGrade can enable the button for the next level.
    m_bUpgradeSent = false;
    Refresh();
    // Refresh fills only the current tab, so while the upgrade view is open the info page has to
    // be filled separately.
    if (IsShow() && m_pCurCamp) _updateInfo();  // the page below the upgrade's window
}
