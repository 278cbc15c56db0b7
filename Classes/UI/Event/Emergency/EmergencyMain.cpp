/*
 * Shows the living bosses as a list and the chosen one in detail, with the members who fight him.
 * _initList fills the list and _selId settles m_chosen, asks the server for that boss and draws
 * what m_infos already holds. _refreshInfo then chooses between three views: no answer yet, a boss
 * to fight, or the box of a beaten one. SecondPassed keeps the countdowns of the list going.
 */
#include "Classes/UI/Event/Emergency/EmergencyMain.h"

#include <numeric>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/WorldBoss/Player_BossBattles.h"
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Event/Emergency/EmergencyChat.h"
#include "Classes/UI/Event/Emergency/EmergencyLook.h"
#include "Classes/UI/Event/Emergency/EmergencyRewardFrame.h"
#include "Classes/UI/Event/Emergency/EmergencySel.h"
#include "Classes/UI/Event/Emergency/EmergencyTip.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/Reward/RewardViewFrame.h"
#include "engine/Action.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

// Listens from construction on, not from _initData, so the reset doesn't depend on the frame
// having been opened.
EmergencyMain::EmergencyMain() : BaseFrame("EmergencyMain.xml", Frame_Centred) {
    NC::AddListener(PlayerCleared, this, &EmergencyMain::_resetAll);
}

void EmergencyMain::_initUI() {
    Click("Close", [this] { Close(false); });
    Click("#Btn_1", [this] {
        // The boss is looked up at the moment of the tap, because he may have left the events
        // since the screen was drawn.
        if (const auto boss = GetEvent(int(m_chosen))) EmergencySel::m_pThis->Show(*boss);
    });
    Click("#Btn_2", [this] {
        if (const auto boss = GetEvent(int(m_chosen))) EmergencyChat::m_pThis->Show(*boss);
    });
    Click("#Btn_3", [this] { my<Player_BossBattles>()->AttackEmergencyBossBattle(m_chosen); });
    Click("#Btn_4", [] { HeroTeamSettingForm::m_pThis->Show(ULD_EMS_BOSS_HERO, -1, true); });
    Click("Info.Img", ShowEmergencyRules);
    Click("#Box.Img", &EmergencyMain::_claim);
    m_bosses.OnClick(this, &EmergencyMain::_choose);
    m_bosses.Bind(this, "#BossList", &EmergencyMain::_fillBoss);
    m_members.Bind(this, "#UserList", &EmergencyMain::_fillMember);
}

void EmergencyMain::_initData() {
    Listen(SecondPassed, &EmergencyMain::_update);
    Listen(DayBegun, &EmergencyMain::_refreshInfo);
    RequestLocalTeam(ULD_EMS_BOSS_HERO);
    m_members.BindItemDatas({});
    _initList();
}

// ---- the list

void EmergencyMain::_initList() {
    std::vector<u32> bosses;
    for (const EmergencyBossEvent& one : _live()) bosses.push_back(one.boss);
    m_bosses.BindItemDatas(std::move(bosses));
    _selId(m_chosen);
}

// Keeps the wanted boss if he is still in the list and takes the first one otherwise: with bosses
// 7 and 9 in the list, a wanted 8 becomes 7. An empty list closes the frame. A frame that isn't
// shown does neither and sends no request.
void EmergencyMain::_selId(u32 boss) {
    const std::vector<u32>& all = m_bosses.GetItems();
    if (!IsShow()) return;
    if (all.empty()) return Close(false);
    const u32 chosen = std::ranges::count(all, boss) ? boss : all[0];
    // The members are emptied only when the choice really changes, so news about the same boss
    // don't throw the list back.
    if (std::exchange(m_chosen, chosen) != chosen) m_members.BindItemDatas({});  // begins at its top
    RequestEmergencyBossInfo(m_chosen, 0);
    _refreshInfo();
    _update(0);
}

void EmergencyMain::_choose(u32 boss) {
    // A touch that scrolled the list doesn't count as a choice.
    if (!m_bosses.GetListBox()->IsMoved()) _selId(boss);
}

void EmergencyMain::_fillBoss(D_Canvas& row, u32 id) {
    constexpr int Alarm = 630;
    const auto boss = GetEvent(int(id));
    if (!boss) return;
    const int mark = id == m_chosen ? 2 : 1, grade = boss->grade;
    row.Visible("Tag", boss->isOwn == 1);
    row.Image("a", "ui/res/Emergency/bookmark0%d.png", mark);
    row.Image("b", "ui/res/Emergency/bookmark0%d_1.png", mark);
    row.Image("Eme.a", "ui/res/Emergency/h_%db.png", grade);
    row.Image("Eme.b", "ui/res/Emergency/h_%d.png", grade);
    _playUIEffect(Alarm, row.Get("Eme"));
    const i64 left = TimeLeft(boss->end);
    row.Visible("T", left > 0);
    row.Text("T", FormatTimeWith2Unit(u32(left), false));
    if (!left) RequestRespEmergencyTrigger(1);  // until the news no longer have him
}

// Runs every second and redraws the rows that have a cell at the moment; an index without one is
// skipped. _selId also calls it, so that the bookmarks follow a new choice at once.
void EmergencyMain::_update(float) {
    if (!IsShow()) return;  // a covered list never changes, so it would ask for ever
    for (int i = 0; i < m_bosses.Count(); ++i)
        if (D_Canvas* row = m_bosses.GetCellByIndex(i)) m_bosses.UpdateItemCell(row);
}

// ---- the chosen boss

const MSG_RESP_EMERGENCY_BOSS_INFO* EmergencyMain::_info() const { return Find(m_infos, m_chosen); }

void EmergencyMain::_refreshInfo() {
    constexpr int AloneOrTogether = 972902, OnlyTogether = 972913;
    const T_Emergency* event = StaticDB::GetEmergency(TheEmergency);
    const auto boss = GetEvent(int(m_chosen));
    if (!IsShow() || !event || !boss) return;
    EmergencyTip::m_pThis->SetBoss(0);  // no notice is needed, because the player sees the boss here
    // Ends the floating of the box before _showBox may start it again; otherwise each refresh
    // would add one more movement.
    Get("#Box")->stopAllActions();
    TextId("T", event->TextID);
    _refreshNum();
    const MSG_RESP_EMERGENCY_BOSS_INFO* info = _info();
    // No health left counts as beaten only if grade and maxHP are set: 0 of 5000 is beaten, but 0
    // of 0 is not.
    const bool isBeaten = info && info->grade && !info->hp && info->maxHP;
    // A beaten boss gets no item and so no hero, which hides the fight controls below while the
    // box appears.
    const T_EmergencyItem* item = info && !isBeaten ? StaticDB::GetEmergencyItem(TheEmergency, info->grade) : nullptr;
    const T_HeroInfo* hero = item ? StaticDB::GetHeroInfo(item->MonsterID) : nullptr;
    const bool isOpen = info && info->isOpen == 1;
    // Once each, because a hidden button forgets that it is pressed, and news come all the time.
    Visible({{"#Box", isBeaten},
             {"#Info", hero},
             {"#Btn_1", hero && boss->isOwn == 1},
             {"#Btn_2", hero && !isOpen},
             {"#Btn_3", hero && isOpen},
             {"#Btn_4", hero},
             {"#Tip", hero && !isOpen}});
    if (hero) TextId("#Tip", info->grade == 1 ? AloneOrTogether : OnlyTogether);
    if (!info) return m_members.BindItemDatas({});
    _showMembers();
    if (isBeaten) _showBox();
    if (hero) _showBoss(*item, *hero);
}

// The event's table and the chosen boss must exist; _refreshInfo has checked both before it calls
// this.
void EmergencyMain::_refreshNum() {
    enum { OwnRewards = 193005, JoinedRewards = 193006 };
    const T_Emergency* event = StaticDB::GetEmergency(TheEmergency);
    GetEvent(int(m_chosen))->isOwn == 1 ? TextId("#Num", OwnRewards, m_known.ownRewards, event->HomeownerRW)
                                        : TextId("#Num", JoinedRewards, m_known.joinedRewards, event->TenantRW);
}

void EmergencyMain::_showMembers() {
    // One place for each slot, taken or not: five slots give 0 to 4, and _fillMember draws the
    // free ones as empty.
    std::vector<int> places(std::size(_info()->slots));
    std::iota(places.begin(), places.end(), 0);
    m_members.BindItemDatas(std::move(places), true);
}

void EmergencyMain::_fillMember(D_Canvas& row, int place) {
    enum { AllIsInside = 34787 };
    const MSG_RESP_EMERGENCY_BOSS_INFO* info = _info();
    // Slots from memberCount on are replaced by a blank member, so whatever they hold isn't shown.
    // A user other than 0 therefore also means that info isn't null, which the code below relies
    // on.
    const EmergencyBossMember member = info && place < info->memberCount ? info->slots[place] : EmergencyBossMember{};
    row.Visible({{"E", !member.user}, {"A", member.user}});
    if (!member.user) return;
    row.Get<D_AvatarCanvas>("A.User")->SetAvatar(HeadInfo(member.head));
    row.Get<D_AvatarCanvas>("A.User")->SetTouchUserId(member.user);
    row.Text("A.Name", PlainText(TextOf(member.name)));
    row.Text("A.Num", "%d", u32(member.damage));
    row.Visible({{"A.Img", !place}, {"A.Item", member.rewardCount}});
    row.Image("A.Item.a", GetHeroHolyBkg(info->grade));
    row.Click("A.Item", [rewards = member.Rewards()] {
        RewardViewFrame::m_pThis->Show(rewards, GetTextInfo(Phrase::WhatThereIsToWin), GetTextInfo(AllIsInside));
    });
}

// The box of a beaten boss floats up and down until the player opens it.
void EmergencyMain::_showBox() {
    constexpr int Shining = 629;
    D_Control* box = Get("#Box");
    const bool isTaken = _info()->isTaken;
    // The resting height is remembered once, because a refresh can stop the box in the middle of
    // its movement. Starting from wherever it stopped, say 4 below, would let the box drift a
    // little with each refresh.
    if (!m_boxHeight) m_boxHeight = box->getPositionY();
    box->setPositionY(*m_boxHeight);
    box->runAction(act::forever(act::sequence({act::moveBy(1, {0, -10}), act::moveBy(1, {0, 10})})));
    Enable("#Box.Img", !isTaken);
    isTaken ? _stopUIEffect(box) : void(_playUIEffect(Shining, box));
}

// Sends nothing if the boss is gone or HasMailRoom refuses. The flag tells whether the reward is
// for the player's own boss or for one he joined.
void EmergencyMain::_claim() {
    const auto boss = GetEvent(int(m_chosen));
    if (boss && HasMailRoom()) RequestEmergencyBossReward(m_chosen, boss->isOwn == 1);
}

// Needs the answer for the chosen boss and his event, both checked by _refreshInfo.
void EmergencyMain::_showBoss(const T_EmergencyItem& item, const T_HeroInfo& hero) {
    enum { FightOrPublish = 193023, Publish = 115092, Highest = 3 };
    const MSG_RESP_EMERGENCY_BOSS_INFO& info = *_info();
    const auto boss = GetEvent(int(m_chosen));
    const bool isFirst = boss->grade == 1;
    // The grade can be changed only before the boss is open, and not from the highest grade.
    Enable("#Btn_1", info.isOpen != 1 && info.grade < Highest);
    TextId("#Btn_2.txt", isFirst ? FightOrPublish : Publish);
    Image("#Btn_2.a", isFirst ? "ui/res/btn/btn_nor.png" : "ui/res/btn/btn_blue.png");
    ShowEmergencyBoss(*this, "#Info.Img", hero);
    TextId("#Info.Name", StaticDB::GetEmergency(TheEmergency)->TextID);
    Image("#Info.b", "ui/res/Emergency/b_%d.png", info.grade);
    // Without a maxHP the boss counts as whole, which also avoids a division by zero.
    const bool isWhole = !info.maxHP || info.hp == info.maxHP;
    // Rounded up to two decimals, so a boss with a little health left doesn't read 0.00%: 1 of
    // 1000000 gives 0.01, up from 0.0001. The bar below takes whole numbers and stands at 0 then;
    // 33.33 sets it to 33.
    const float percent = isWhole ? 100 : std::ceil(float(info.hp) * 10000 / float(info.maxHP)) / 100;
    Text("#Info.Hp", "%.2f%%", double(percent));
    auto* bar = Get<D_ProgressEx>("#Info.Pro");
    bar->SetMaximum(100);
    bar->SetContentValue(int(percent));
    Image("#Info.Item_1.a", GetHeroHolyBkg(info.grade));
    // The callback keeps a reference to the table's row, not a copy, so the row must stay where it
    // is as long as the button can be tapped.
    Click("#Info.Item_1", [&item] { EmergencyRewardFrame::m_pThis->Show(&item); });
    auto& reward = *Get<D_ItemNewCanvas>("#Info.Item_2");
    reward.SetTypeResInfoBig(boss->isOwn == 1 ? item.Reward3 : item.Reward4);
    // Comes after the reward is set, because ShowGiftsOnTap reads the item from the cell.
    ShowGiftsOnTap(*this, reward);
}
