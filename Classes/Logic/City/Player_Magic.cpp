/*
 * Holds the player's spell levels, the finished spells and the running upgrade, all in s_magic.
 * Requests go to the server without touching this state; the Server_Resp methods change it when
 * the answers come and then refresh the room's frame where needed. Casting in battle is the
 * exception: UsingMagicCompleted removes the spell at once and reports the loss. The prices are
 * computed from the present level and the player's money.
 */
#include "Classes/Logic/City/Player_Magic.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Reminder.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/MagicHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Building/PropRoomFrame.h"
#include "localdata/PushConfig.h"

template Player_Magic* my();

static struct {
    // One entry for each finished spell, so the same id may occur repeatedly; selling or casting
    // erases the first match.
    std::vector<i32> props;
    // Counted from 1, whereas the server counts from 0. A spell without an entry is read as level
    // 1.
    std::map<i32, i32> levels;
    int upgrading = -1;
    float time = 0;  // seconds
} s_magic;

void Player_Magic::_resetMagic() { s_magic = {}; }

static void refreshRoom(bool full) {
    if (auto* frame = PropRoomFrame::m_pThis.Shown()) frame->Refresh(full);
}

// ---- requests

void Player_Magic::UpgradeMagic(int magic) { RequestUpgradeMagic(magic, 0); }
void Player_Magic::SpeedUpgradeMagic() { RequestSpeedUpgradeMagic(); }
void Player_Magic::BuyMagicProps(int magic) { RequestBuyMagicProps(magic, 0); }

void Player_Magic::SoldMagicProps(int magic) {
    RequestSoldMagicProps(magic);
    refreshRoom(false);
}

// ---- the player's spells

int Player_Magic::GetMagicLevel(int magic) {
    const auto found = s_magic.levels.find(magic);
    // The cap keeps the value within u8, to which payMoney casts it for the table.
    return found == s_magic.levels.end() ? 1 : std::min<int>(found->second, UINT8_MAX);  // levels as tables count them
}

bool Player_Magic::IsMagicExist(int magic) { return s_magic.levels.contains(magic); }
const std::vector<i32>& Player_Magic::GetMagicProps() { return s_magic.props; }
int Player_Magic::GetMagicPropKinds() { return int(s_magic.props.size()); }
int Player_Magic::GetUpgradeMagicId() { return s_magic.upgrading; }
float Player_Magic::GetUpgradeMagicTime() { return s_magic.time; }

// The member pointer picks the price column, so buying and upgrading share the calculation. With
// 300 money and a price of 500, remain is -200 and the exchange is worked out for the missing 200.
// A level without a table row gives an empty PayInfo.
static PayInfo payMoney(int magic, i32 T_MagicLvlInfo::*price) {
    const auto* level = StaticDB::GetMagicLvlInfo(u16(magic), u8(my<Player_Magic>()->GetMagicLevel(magic)));
    if (!level) return {};
    PayInfo pay{.type = Pay_Money, .amount = level->*price};
    pay.remain = GetMainPlayer()->GetMoney() - pay.amount;
    if (pay.remain < 0) pay.exchange = my<Player_Wealth>()->ProduceExchange(-pay.remain, Pay_Money);
    return pay;
}

PayInfo Player_Magic::GetBuyMagicPropsPayInfo(int magic) { return payMoney(magic, &T_MagicLvlInfo::Gold); }
PayInfo Player_Magic::GetUpgradeMagicPropsPayInfo(int magic) { return payMoney(magic, &T_MagicLvlInfo::UpgradeGold); }

// ---- answers

static void startUpgrade(int magic, int seconds) {
    s_magic.upgrading = magic > 0 ? magic : -1;
    s_magic.time = magic > 0 ? float(seconds) : 0;
    if (magic > 0) RemindWhenOver(Notify_SpellUpgraded, magic, s_magic.time, GetTextInfo(31651));
}

static void propsChanged() {
    refreshRoom(false);
    GetSelfScene()->UpdatePropRoomSpace();
    StepManager::m_pThis->checkStep(true);
}

void Player_Magic::Server_RespMagicInfo(MSG_RESP_MAGICINFO* message) {
    // Clears first, since the message replaces everything. Doing so after startUpgrade would lose
    // the running upgrade.
    s_magic = {};
    for (const MagicLevel& entry : message->levels()) s_magic.levels[entry.magic] = entry.level + 1;
    for (i32 magic : message->props()) s_magic.props.push_back(magic);
    startUpgrade(message->upgrading, message->seconds);
}

void Player_Magic::Server_RespUpgradeMagic(MSG_RESP_UPGRADEMAGIC* message) {
    startUpgrade(message->magic, message->seconds);
    refreshRoom(true);
}

void Player_Magic::Server_RespUpgradeMagicCompleted(MSG_RESP_MAGIC* message) {
    // Has to come before startUpgrade(-1, 0), which forgets the id. A spell without an entry
    // counts as 1 and so becomes 2.
    if (s_magic.upgrading > 0) s_magic.levels[s_magic.upgrading] = GetMagicLevel(s_magic.upgrading) + 1;
    startUpgrade(-1, 0);
    PlatformImpl::DeleteNotification(Notify_SpellUpgraded, message->magic);
    refreshRoom(true);
    if (!StepManager::m_pThis->IsGuide()) PushMessage(Push_SpellUpgraded, 39035, false);
}

void Player_Magic::Server_RespBuyMagicProps(MSG_RESP_MAGIC* message) {
    constexpr u16 Brewed = 1001;
    AudioManager::m_pThis->PlayEffect(Brewed, false);
    s_magic.props.push_back(message->magic);
    propsChanged();
}

void Player_Magic::Server_RespSoldMagicProps(MSG_RESP_MAGIC* message) {
    ShowMsg(34625);
    const auto sold = std::ranges::find(s_magic.props, message->magic);
    // An unknown id erases nothing, yet the views are still refreshed.
    if (sold != s_magic.props.end()) s_magic.props.erase(sold);
    propsChanged();
}

void Player_Magic::UsingMagicCompleted(int magic) {
    // Lent spells do not come out of the player's stock, so there is nothing to use up or report.
    if (Player_Battle::AreSpellsLent()) return;
    const auto used = std::ranges::find(s_magic.props, magic);
    if (!my<Player_Attack>()->IsBattleBegun() || used == s_magic.props.end()) return;
    // Spared spells stay in the list, but the request below is sent for them as well.
    if (!Player_Battle::AreSpellsSpared()) {
        s_magic.props.erase(used);
        PropRoomFrame::m_pThis->RecordUseMagic(magic);
    }
    constexpr int Loss_Magic = 2;
    if (!StepManager::m_pThis->IsGuide()) RequesBattleLosing(Loss_Magic, magic, -1);
}

// The server says when the upgrade is over.
void Player_Magic::_prosHouseUpdate(float seconds) {
    if (s_magic.time <= 0) return;
    // Counts in whole seconds, so a step of 1.4 takes off 1, and stops at 0. The upgrading id
    // stays set until the completion arrives.
    s_magic.time = std::max(s_magic.time - float(int(seconds)), 0.f);
    if (auto* frame = PropRoomFrame::m_pThis.Shown()) frame->Update(seconds);
}
