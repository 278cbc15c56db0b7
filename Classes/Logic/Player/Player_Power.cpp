/*
 * Decides what battle power, the city centre's level and nobility open to the player. Thresholds
 * of features are read from Rank.xml at the first question, while limits of screens and the
 * contents of nobility levels are handed in from outside. Is methods only answer; Check methods
 * can also tell the player what is missing. The object listens for changes of battle power and for
 * PlayerCleared.
 */
#include "Classes/Logic/Player/Player_Power.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

static u32 power() { return GetMainPlayer()->GetBattlePower(); }

static void sayPower(int needed) {
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Phrase::NeedsPower), {needed}));
}

static void sayHall(int needed) {
    constexpr int FromLevelOn = 931117;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(FromLevelOn), {needed}));
}

Player_Power::Player_Power() {
    NC::AddListener(BattlePowerChanged, this, &Player_Power::UpdatePlayerPower);
    NC::AddListener(PlayerCleared, this, &Player_Power::Clear);
}

// ---- features

void Player_Power::initFeatureOpenConfig() {
    // The flag is set before loading, so a file that can't be read isn't tried again at each
    // question.
    if (std::exchange(m_configLoaded, true)) return;
    const auto document = Tinyxml_loader::LoadTiXmlCodument("kq_data/Rank.xml");
    if (!document) return;
    for (XmlRow row : XmlRow(*document)) {
        // One row can name up to three features, which share its Might; a 0 names none. If a
        // feature stands in several rows, the last one counts.
        for (const char* name : {"FunctionId1", "FunctionId2", "FunctionId3"})
            if (const int feature = row(name)) SetFeatureOpenBattlePower(GameFeatureType(feature), row("Might"));
    }
}

int Player_Power::GetFeatureOpenBattlePower(GameFeatureType feature) {
    initFeatureOpenConfig();
    const int* needed = Find(m_thresholds, feature);
    // A feature without a threshold needs 0 and is therefore open to everybody.
    return needed ? *needed : 0;
}

void Player_Power::SetFeatureOpenBattlePower(GameFeatureType feature, int power) { m_thresholds[feature] = power; }

bool Player_Power::IsFeatureOpen(GameFeatureType feature) {
    return power() >= static_cast<u32>(GetFeatureOpenBattlePower(feature));
}

bool Player_Power::CheckFeatureOpen(GameFeatureType feature) {
    const bool open = IsFeatureOpen(feature);
    if (!open) sayPower(GetFeatureOpenBattlePower(feature));
    return open;
}

// ---- screens

const Player_Power::UILimit* Player_Power::GetFeatureUILimit(GameFeatureUIType screen) const {
    return Find(m_limits, screen);
}

void Player_Power::SetFeatureUILimit(GameFeatureUIType screen, int power, u16 level) {
    m_limits[screen] = {power, level};
}

bool Player_Power::CheckFeatureUIOpen(GameFeatureUIType screen, bool showTip) {
    if (!GetMainPlayer()->IsLogined()) return false;
    const UILimit* limit = GetFeatureUILimit(screen);
    // A screen without a limit is open once the player is logged in.
    if (!limit) return true;
    const bool isStrong = power() >= static_cast<u32>(limit->power);
    const Building* center = GetMainPlayer()->GetCityCenter();
    // A missing city centre counts as too low a level.
    if (isStrong && center && center->level >= limit->level) return true;
    // Power is named first. With a limit of 5000 power and level 10, a player with 4000 is told
    // 5000 whatever the level; one with 6000 and level 8 is told 10.
    if (showTip) isStrong ? sayHall(limit->level) : sayPower(limit->power);
    return false;
}

// ---- nobility: what its levels open

void Player_Power::AddGameFeatureFromDB(int level, const T_GameFeature& feature) {
    // A level can open several features, whereas it has one gift pack and a later pack replaces
    // the earlier.
    m_features[level].push_back(feature);
}

void Player_Power::AddNobilityGiftPackageFromDB(int level, const T_NobilityGiftPackage& gift) {
    m_gifts.insert_or_assign(level, gift);
}

const std::vector<T_GameFeature>* Player_Power::GetGameFeatures(int level) const { return Find(m_features, level); }
const T_NobilityGiftPackage* Player_Power::GetNobilityGift(int level) const { return Find(m_gifts, level); }

void Player_Power::SetNobilityGiftFlag(i64 first, i64 second) {
    // Unsigned, so that shifting right brings in zeros even when the top bit is set.
    m_purchased = {static_cast<u64>(first), static_cast<u64>(second)};
}

// A rank without a pack counts as purchased.
bool Player_Power::IsNobilityGiftPurchased(int id) const {
    // Bits are counted from 1 and run on from the first word into the second: id 5 is bit 6 of the
    // first, id 63 is bit 64 and so bit 0 of the second.
    const int bit = id + 1;
    return !m_gifts.contains(id) || m_purchased[bit >= 64] >> bit % 64 & 1;
}

// Returns true while a pack up to the player's rank is still unbought, and gives the range of such
// levels. With rank 5, packs at 1, 2, 4 and 6, and 2 bought, lowest is 1 and highest 4. This
// relies on m_gifts being ordered by level. Without a rank both stay 0.
bool Player_Power::NobilityGiftPurchased(int* highest, int* lowest) const {
    *highest = *lowest = 0;
    const T_NobilityInfo* rank = GetMainPlayer()->GetNobilibyInfo();
    bool any = false;
    for (const auto& [level, gift] : m_gifts) {
        if (!rank || level > rank->index || IsNobilityGiftPurchased(level)) continue;
        if (!any) *lowest = level;
        *highest = level;
        any = true;
    }
    return any;
}

void Player_Power::Server_RespBuyNobilityGift(MSG_RESP_BUYNOBILITYGIFT* message) {
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    // Stored before the events go out, so that listeners asking IsNobilityGiftPurchased get the
    // new answer.
    SetNobilityGiftFlag(message->first, message->second);
    NC::Notify(TalentsChanged, 2);
    NC::Notify(ProfileNewsChanged);
}

// Runs at each change of battle power, not just when the threshold is crossed, so each change in
// the home city asks the server again once the feature is open.
void Player_Power::UpdatePlayerPower() {
    if (GameLogic::m_pThis->GetState() == State_HomeCity && IsFeatureOpen(Feature_RedChallenge))
        RequestRedChallengeInfo();
}
