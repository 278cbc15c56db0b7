/*
 * Keeps the client's copy of the player's dice, slots and shop purchases, and works out levels,
 * attributes and suits from it on request. Server messages fill the copy: take merges dice and
 * goods, and slots that change during play pass through _putSlots, which tells listeners and the
 * scene. Answers to prayers and ash exchanges change nothing in this copy; they go on to frames or
 * listeners.
 */
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"

#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Event/FateDice/PandoraAutoPrayFrame.h"
#include "Classes/UI/Event/FateDice/PandoraPrayFrame.h"
#include "Classes/UI/Event/FateDice/PandoraPrayTipFrame.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame.h"

// SetGreedChip and SetGreedAsh announce their changes under these same numbers, 178 and 179, so
// both places must change together.
static const PlayerResources s_resources({{.type = 178,
                                           .reward = 37,
                                           .held = [] { return i64(Player_Pandora::m_pThis->GetGreedChip()); },
                                           .room = PlayerResource::Other,
                                           .pay = PlayerResource::Other,
                                           .cap = PlayerResource::UpTo<Rules::MostGreedChips>},
                                          {.type = 179,
                                           .reward = 38,
                                           .held = [] { return i64(Player_Pandora::m_pThis->GetGreedAsh()); },
                                           .room = PlayerResource::Other,
                                           .pay = PlayerResource::Other}});

using Suits = std::vector<const T_PandoraSuit*>;

// Counts replace and don't add up: with 2 of a kind held, a message that says 5 leaves 5, not 7.
// Kinds that the message leaves out keep their count, and a count of 0 keeps its entry.
static void take(std::map<int, int>& amounts, const RecordList<FateDice>& dice) {
    for (const FateDice die : dice)
        if (die.kind >= 1) amounts[die.kind] = die.count;
}

// ---- what the player has

int Player_Pandora::GetDicNum(int kind) const { return ValueOf(m_dice, kind); }
int Player_Pandora::GetShopDiceNum(int goods) const { return ValueOf(m_bought, goods); }

int Player_Pandora::GetEmpty() const {
    const auto empty = std::ranges::find(m_slots, 0);
    return empty == m_slots.end() ? -1 : int(empty - m_slots.begin());
}

int Player_Pandora::GetLevelSum() const {
    int sum = 0;
    for (int kind : m_slots)
        if (const T_PandoraDice* die = StaticDB::GetPandoraDice(kind)) sum += die->Level;
    return sum;
}

bool Player_Pandora::GetAddAttrAll(u32* attributes) const {
    // The caller's array must have room for as many values as HeroBonus has; it is zeroed even
    // when the result is false.
    std::fill_n(attributes, HeroBonus().size(), 0u);
    for (int kind : m_slots) {
        const T_PandoraDice* die = StaticDB::GetPandoraDice(kind);
        if (!die) continue;
        const auto more = die->GetPassives();
        for (size_t i = 0; i < more.size(); ++i) attributes[i] += u32(more[i]);
    }
    // Asks the slots and not the table: a die that the table doesn't know adds no attributes, yet
    // its slot counts as filled.
    return std::ranges::any_of(m_slots, [](int kind) { return kind > 0; });
}

// Dice of suits 3, 3, 2, 2 and 1 form the suit of three at 2, as four dice reach 2, and the suit
// of five at 1, if the table has both.
Suits Player_Pandora::GetPandoraSuit() const {
    std::vector<int> dice;
    for (int kind : m_slots)
        if (const T_PandoraDice* die = StaticDB::GetPandoraDice(kind)) dice.push_back(die->SuitId);
    return BestFateSuits(dice, StaticDB::GetPandoraSuits());
}

// ---- changes by other messages than the dice's own

void Player_Pandora::SetGreedAsh(int amount) {
    m_ash = amount;
    NC::Notify(ResourceChanged, E_PlayerResType(179));
}

void Player_Pandora::SetGreedChip(int amount) {
    m_chips = amount;
    NC::Notify(ResourceChanged, E_PlayerResType(178));
}

void Player_Pandora::SetShopNum(int goods, int more) { m_bought[goods] += more; }

void Player_Pandora::ResetShop() {
    constexpr int ForReputation = 3;
    bool hasChanged = false;
    for (auto& [goods, count] : m_bought) {
        // Goods of other stores, or unknown to the table, keep their count.
        const T_PandoraStoreItem* item = StaticDB::GetPandoraStoreItem(goods);
        if (!item || item->Storetype != ForReputation) continue;
        count = 0;
        hasChanged = true;
    }
    if (hasChanged) PandoraStoreFrame::m_pThis->ResetReputaionShop();
}

// ---- the guide through a prayer

bool Player_Pandora::IsKnownWhetherOpen() { return GameFrame::m_pThis->GetFunctionByIndex(Function_FateDice); }

void Player_Pandora::CheckGuide() { StepManager::m_pThis->CheckGuideByFormShow(Guide_PandoraPray); }

bool Player_Pandora::CheckGuideData() const {
    // An entry with count 0 still makes m_dice non-empty, so a player who has used up all dice
    // isn't new, unless the guide's won die is held.
    const bool isNew = m_slots == FateSlots{} && (m_dice.empty() || GetDicNum(StaticDB::GetPandoraGuideDice().won) > 0);
    return isNew && GameFrame::m_pThis->IsOpenTeamActivity(Function_FateDice);
}

// ---- messages

void Player_Pandora::_putSlots(FateSlots slots) {
    // Must come first: GetLevelSum below reads m_slots, and so may the listeners.
    m_slots = slots;
    NC::Notify(PandoraChanged);
    GetSelfScene()->UpdateBuildPandoraNumber(GetLevelSum());
}

void Player_Pandora::Server_RespFateDiceInfo(const MSG_RESP_FATE_DICE_INFO* message) {
    if (!IsKnownWhetherOpen()) RequestFunctionState();
    m_slots = message->slots;
    take(m_dice, message->dice());
}

void Player_Pandora::Server_RespFateDiceSync(const MSG_RESP_FATE_DICE_SYNC* message) {
    // Dice go in before _putSlots, so that its notice finds both dice and slots up to date.
    take(m_dice, message->dice());
    _putSlots(message->slots);
    CheckGuide();
}

// More suits beat fewer, whatever their rank. With equal numbers one better place is enough: going
// from suits 2 and 1 to suits 3 and 1 is better, keeping the same suits is not.
static bool isBetter(const Suits& now, const Suits& before) {
    if (now.size() != before.size()) return now.size() > before.size();
    for (size_t i = 0; i < now.size(); ++i)
        if (now[i]->Suit > before[i]->Suit || now[i]->Pieces > before[i]->Pieces) return true;
    return false;
}

void Player_Pandora::Server_RespFateDiceSetSuit(const MSG_RESP_FATE_DICE_SET_SUIT* message) {
    constexpr int Complete = 194559;
    if (message->result) return;
    // Has to be read before _putSlots overwrites the slots that the suits are formed from.
    const Suits before = GetPandoraSuit();
    _putSlots(message->slots);
    if (isBetter(GetPandoraSuit(), before)) ShowMsg(Complete);
}

void Player_Pandora::Server_RespFateDicePray(const MSG_RESP_FATE_DICE_PRAY* message) {
    enum { Refused = 194591, Failed = 165182 };
    // Automatic prayers have the first claim on the answer. Otherwise the tip frame shows it, but
    // only while one of the two prayer frames is open.
    if (auto* all = PandoraAutoPrayFrame::m_pThis.existing(); all && all->IsAnswerOurs())
        all->ShowResult(message);
    else if (PandoraPrayFrame::m_pThis.Shown() || PandoraPrayTipFrame::m_pThis.Shown())
        PandoraPrayTipFrame::m_pThis->Show(message);
    if (!Refuse(message->result == 1, Refused)) Refuse(message->hasFailed, Failed);
}

void Player_Pandora::Server_RespFateDreedAsh(const MSG_RESP_CHANGE_GREED_ASH* message) {
    if (!message->result) NC::Notify(PandoraDrawn);
}

void Player_Pandora::Server_RespFateDice2Ash(const MSG_RESP_FATE_DICE_2_GREED_ASH* message) {
    if (!message->result) NC::Notify(PandoraRewarded);
}

void Player_Pandora::Server_RespShopFateDiceInfo(const MSG_RESP_SHOP_FATE_DICE_INFO* message) {
    // take never removes an entry, so a full list has to start from an empty map.
    if (message->isAll == 1) m_bought.clear();
    take(m_bought, message->goods());
}
