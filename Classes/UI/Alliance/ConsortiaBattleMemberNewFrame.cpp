#include "Classes/UI/Alliance/ConsortiaBattleMemberNewFrame.h"

#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *List = "#CanvasMain.ListMember", *Attack = "#CanvasMain.BtnBattle";

static Player_ConsortiaBattle* battle() { return Player_ConsortiaBattle::m_pThis; }

void ConsortiaBattleMemberNewFrame::Show(u32 alliance) {
    if (!battle()->IsConsortiaBattleValid()) return;
    if (m_alliance != alliance) m_column = 0;
    m_alliance = alliance;
    BaseFrame::Show();
}

void ConsortiaBattleMemberNewFrame::ShowFrame() {
    if (!battle()->IsConsortiaBattleValid()) return;
    BaseFrame::ShowFrame();
    _ask();
    _refresh();
}

void ConsortiaBattleMemberNewFrame::_initUI() {
    BaseFrame::_initUI();
    Click("#CanvasMain.TopRight.CanvasAdd", [] { battle()->Recover(); });
    Click("#CanvasMain.BtnClose", [this] { Close(false); });
    Click("#CanvasMain.BtnHelp", [this] { EventHelpFrame::m_pThis->Show(this, EventHelp_AllianceBattle); });
    Click(Attack, &ConsortiaBattleMemberNewFrame::_attack);
}

void ConsortiaBattleMemberNewFrame::_initData() {
    BaseFrame::_initData();
    Listen(ConsortiaBattleMembersCame, &ConsortiaBattleMemberNewFrame::_take);
    Listen(ConsortiaBattleChanged, &ConsortiaBattleMemberNewFrame::_refresh);
    Get<D_ListBox>(List)->RemoveAll();
    m_members.clear();
    m_selected = 0;
    _ask();
    _refresh();
}

// A list that broke off isn't joined to the next one.
void ConsortiaBattleMemberNewFrame::_ask() {
    m_arriving.clear();
    RequestConsortiaBattleMember(m_alliance);
}

void ConsortiaBattleMemberNewFrame::_take(const MSG_RESP_CONSORTIA_BATTLE_MEMBER* part) {
    if (part->result) return;
    for (const ConsortiaBattleMember member : part->members()) m_arriving.push_back(member);
    if (part->isLast != 1) return;
    m_members = std::exchange(m_arriving, {});
    std::ranges::stable_sort(m_members, std::greater(), [](const auto& member) { return u32(member.power); });
    _addMemberList();
}

void ConsortiaBattleMemberNewFrame::_refresh() {
    if (!battle()->IsConsortiaBattleValid()) return Close(false);
    for (const ConsortiaBattleOpponentConsortia foe : battle()->GetInfo().opponents()) {
        if (foe.id != m_alliance) continue;
        Text("#CanvasMain.TopCenter.LabelName", std::string_view(TextOf(foe.name)));
        Get<D_AllianceFlagCanvas>("#CanvasMain.TopCenter.CanvasFlag")->SetFlag(foe.banner);
    }
    const int left = battle()->GetChallengesLeft();
    Text("#CanvasMain.TopRight.LabelCount", "%d/%d", left, StaticDB::GetConsortiaBattleNumberMax());
    Visible("#CanvasMain.TopRight.CanvasAdd", battle()->CanRecover());
    if (battle()->IsBeaten(m_selected)) m_selected = 0;
    auto* list = Get<D_ListBox>(List);
    for (int column = 0; column < list->Count(); ++column) {
        auto* cell =
            list->Data(column)->Get<D_Canvas>(column % 2 ? "CanvasCell1.CellIndex2" : "CanvasCell1.CellIndex0");
        cell->ForEach("Canvas%d", 1, 2, [&](D_Canvas& card, int n) { _updateItem(card, size_t(2 * column + n - 1)); });
    }
    Enable(Attack, left && m_selected);
}

void ConsortiaBattleMemberNewFrame::_addMemberList() {
    constexpr int InSight = 6;
    auto* list = Get<D_ListBox>(List);
    list->RemoveAll();
    for (size_t column = 0; column < (m_members.size() + 1) / 2; ++column) {
        auto* cell = list->Append()->Get<D_Canvas>("CanvasCell1");
        cell->setTag(int(column));
        cell->Visible({{"CellIndex0", column % 2 == 0}, {"CellIndex2", column % 2 == 1}});
    }
    if (std::exchange(m_column, 0) >= InSight) list->AdjustViewOffset(m_offset);
    _refresh();
}

void ConsortiaBattleMemberNewFrame::_updateItem(D_Canvas& card, size_t index) {
    card.setVisible(index < m_members.size());
    if (!card.isVisible()) return;
    const ConsortiaBattleMember& member = m_members[index];
    const bool isBeaten = battle()->IsBeaten(member.user);
    card.setTag(int(index));
    card.Text("LabelName", std::string_view(TextOf(member.name)));
    card.Text("LabelPower", "%d", u32(member.power));
    card.Visible("ImgSel", member.user == m_selected);
    card.SetTouchEnable(!isBeaten);
    card.SetGray(isBeaten);
    card.OnClick([this](D_Control* card) { _memberItemClick(card); });
}

void ConsortiaBattleMemberNewFrame::_memberItemClick(D_Control* card) {
    if (!Get<D_ListBox>(List)->IsClicked()) return;
    const i64 user = m_members.at(size_t(card->getTag())).user;
    if (user == m_selected) return _attack();
    m_selected = user;
    _refresh();
}

void ConsortiaBattleMemberNewFrame::_attack() {
    constexpr int NoChallenges = 34310;
    if (Refuse(!battle()->GetChallengesLeft(), NoChallenges) || !m_selected) return;
    const auto member = std::ranges::find_if(m_members, [this](const auto& one) { return one.user == m_selected; });
    m_column = int(member - m_members.begin()) / 2;
    m_offset = Get<D_ListBox>(List)->GetViewOffset();
    ReviveHeroFrame::CheckRevive(this, [this](bool revived) { _attackRevive(revived); });
}

void ConsortiaBattleMemberNewFrame::_attackRevive(bool revived) {
    constexpr int NoTroops = 1509;
    if (Refuse(!revived && !my<Player_Battle>()->CheckBattle(), NoTroops)) return;
    my<Player_ModeBattles>()->AttackConsortiaBattle(m_selected, revived);
    Enable(Attack, false);
}
