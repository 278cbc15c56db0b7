// What the server tells of the sand table.
#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/PuzzleScene.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "Classes/UI/SandTable/STAlertFrame.h"
#include "Classes/UI/SandTable/STMainFrame.h"
#include "Classes/UI/SandTable/ST_EventShopFrame.h"
#include "Classes/UI/SandTable/ST_StreasureChestFrame.h"
#include "platform/Track.h"

RESP(2102, SandTablePvpField, PuzzlePlayer);
RESP(2104, CollectPvpField, PuzzlePlayer);
RESP(2106, SandTableOwnerInfo, PuzzlePlayer);
RESP(2111, FinishPvpField, PuzzlePlayer);
RESP_TO(2112, RespUpdateSandTableeSsence, PuzzlePlayer, Server_RespUpdateSandTableScene);
RESP(2113, SandTableInfo, PuzzlePlayer);
RESP(2116, SandTableBuildInfo, PuzzlePlayer);
RESP(2117, SandTableEvent, PuzzlePlayer);
RESP(2118, SandTableEctype, PuzzlePlayer);
RESP_TO(2128, RespGainSandTableBuildRes, PuzzlePlayer, Server_RespGainRes);
RESP(2130, UpgradeResBuild, PuzzlePlayer);
RESP(2131, GetSandTableEvent, PuzzlePlayer);
RESP(2133, UpdateSandTableOwnerInfo, PuzzlePlayer);
RESP_TO(2135, RespSandTableAdvancedEvent, PuzzlePlayer, Server_RespInitAdvancedEvent);
RESP_TO(2137, RespSTAdvancedEventTrigger, PuzzlePlayer, Server_RespEventTrigger);
RESP_TO(2138, RespSTUpdateChestInfo, PuzzlePlayer, Server_RespUpdateChestInfo);
RESP(2139, UpdateAdvancedEvent, PuzzlePlayer);
RESP_TO(2140, RespSTUpdateRandomShopInfo, PuzzlePlayer, Server_RespUpdateShopInfo);
RESP(2142, ChestOpen, PuzzlePlayer);
RESP(2155, UpdatePvpField, PuzzlePlayer);
RESP(2172, SandTableLvlQuickUp, PuzzlePlayer);

static bool isInState(E_Game_State state) { return GameLogic::m_pThis->GetState() == state; }

template <class Message>
bool PuzzlePlayer::_waits(Message* message) {
    // True means that the message has been saved for later and the handler must stop. Records that
    // came in during a walk would otherwise change the map under the hero.
    const bool waits = m_isMoving || !m_newPlots.empty();
    if (waits) m_cache.Save(&message->head);
    return waits;
}

// ---- the player's state

void PuzzlePlayer::Server_RespSandTableInfo(MSG_RESP_SP_INFO* message) {
    constexpr int Gained = 42128, Placement = 10;
    // Must be taken before SetSp: going from 30 to 50 gives 20, but afterwards the difference
    // would be 0.
    const int gain = message->stamina - m_stamina;
    // The answer to a watched video carries only stamina and the count of videos, so it leaves
    // before experience, essences and the plot are touched.
    if (message->kind == message->OfVideo) {
        if (message->result) return;
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Gained), {gain}).c_str());
        my<Player_Ads>()->UpdateAdsNum(Ads_Energy, message->videos);
        SetSp(message->stamina);
        PayAlertFrame::m_pThis->RefreshAdsActionEnergyState(true);
        AlertFrame::m_pThis->RefreshAdsActionEnergyState();
        NC::Notify(SandTableChanged);
        return NC::Notify(Track::VideoStep, Placement, std::string("reward"));
    }
    // This and the time of the next stamina are set at once, even if the rest of the message has
    // to wait.
    m_canQuickUp = message->canQuickUp == 1;
    // Messages that may have lain in the cache count from ToldAt instead of ServerNow, because
    // their seconds were right when they came. Without seconds the moment is 0.
    m_staminaTime = message->seconds > 0 ? m_cache.ToldAt() + message->seconds : 0;
    if (_waits(message)) return;
    // During a battle it waits for the map. A map without plots waits for this message.
    if (!m_fields.empty() && !isInState(State_SandTable)) return m_cache.Save(&message->head);
    // The first message after a start brings no news of a gain, because m_isReady isn't set yet.
    if (m_isReady && gain > 0) MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Gained), {gain}).c_str());
    SetExp(message->exp);
    SetSp(message->stamina);
    m_boughtStamina = int(message->bought);
    my<Player_Wealth>()->SetBlueEssence(message->blueEssence);
    my<Player_Wealth>()->SetRedEssence(message->redEssence);
    // A plot number outside the map is ignored and the hero stays where he is.
    if (message->plot < PuzzleMapRegion::Plots && m_heroPlot != message->plot) {
        m_heroPlot = message->plot;
        // SetSp leaves this flag alone if the stamina is unchanged. A hero who is moved without a
        // gain needs it cleared.
        m_spreads = gain > 0;
        // The figure is set down on the new plot without a walk, and only if the map is ready and
        // has one.
        if (INode* figure = m_isReady && m_marker ? m_marker->node : nullptr) {
            const engine::Point at = m_scene->GetCellPosition(m_heroPlot);
            ActionPlayer::GetInstance()->SetNodePosiont(figure, int(at.x), int(at.y), figure->direction);
        }
    }
    const int level = StaticDB_ST::GetSandTableLvl(message->exp);
    // The level doesn't fall here: at level 4, experience that is worth level 3 leaves it at 4.
    SetLevel(u8(std::max({1, int(GetLevel()), level})));  // a table may begin above no experience
    _showNewLevel();
    // Runs once level and plot are set, so that the map is built from the new state.
    _build();
    if (m_isReady) _showAll();
    _showChanges();
}

void PuzzlePlayer::_showChanges() {
    NC::Notify(SandTableChanged);
    if (auto* screen = STMainFrame::m_pThis.Shown()) screen->ShowEssences(false);
}

void PuzzlePlayer::Server_RespSandTableLvlQuickUp(MSG_RESP_SAND_TABLE_LEVEL_QUICKUP* message) {
    // Here the hint is good news: a result of 0 makes the condition true and shows it, while a
    // failure says nothing.
    Refuse(!message->result, Phrase::Exchanged);
}

// ---- buildings, events and monsters on the plots

template <class Entry, size_t N>
static std::map<int, Told<Entry>> byPlot(const std::array<Entry, N>& entries, int count, i64 at) {
    // Turns a message's list into a map by plot, with each entry marked with the moment it was
    // true. A count above the array's size is cut to it, and a count of 0 gives an empty map. If a
    // plot appears twice, the later entry wins.
    std::map<int, Told<Entry>> all;
    for (int i = 0; i < std::min<int>(count, N); ++i) all[entries[size_t(i)].plot] = {entries[size_t(i)], at};
    return all;
}

void PuzzlePlayer::Server_RespSandTableBuildInfo(MSG_RESP_SANDTABLEBUILDINFO* message) {
    if (_waits(message)) return;
    // The message replaces the whole list, so a plot that it doesn't name has no record any more.
    // Events and monsters below follow the same course.
    m_builds = byPlot(std::array(message->entries), message->count, m_cache.ToldAt());
    _bind();
    _showAll();
}

void PuzzlePlayer::Server_RespSandTableEvent(MSG_RESP_SANDTABLEVENT* message) {
    if (_waits(message)) return;
    m_events = byPlot(std::array(message->entries), message->count, m_cache.ToldAt());
    _bind();
    _showAll();
}

void PuzzlePlayer::Server_RespSandTableEctype(MSG_RESP_SANDTABLEECTYPE* message) {
    if (_waits(message)) return;
    m_monsters = byPlot(std::array(message->entries), message->count, m_cache.ToldAt());
    _bind();
    _showAll();
}

// Does not wait for a walk to end, as it touches a single plot. The record is changed as well as
// the field, or the old storage would come back the next time the fields are filled from the
// records.
void PuzzlePlayer::Server_RespGainRes(MSG_RESP_GAINSANDTABLEBUILDRES* message) {
    if (const auto found = m_builds.find(message->plot); found != m_builds.end()) {
        found->second.storage = message->storage;
        found->second.at = ServerNow();
    }
    SandTableField* field = GetField(message->plot);
    if (field && field->GetKind() == field->Building) field->SetStorage(message->storage);
}

void PuzzlePlayer::Server_RespUpgradeResBuild(MSG_RESP_UPGRADESANDTABLERESBUILD* message) {
    // The record takes the level as it comes, even if the plot has no field yet. The field's own
    // Upgrade passes over a level that isn't higher.
    if (const auto found = m_builds.find(message->plot); found != m_builds.end()) {
        found->second.level = message->level;
        found->second.storage = message->storage;
        found->second.at = ServerNow();
    }
    SandTableField* field = GetField(message->plot);
    if (!field || field->GetKind() != field->Building) return;
    field->Upgrade(message->level, message->storage);
    field->Refresh();
    NC::Notify(SandTableChanged);
}

void PuzzlePlayer::Server_RespGetSandTableEvent(MSG_RESP_GETCURRENTEVENT* message) {
    std::vector<TypeResInfoBig> items;
    for (const auto& item : message->items()) items.push_back({5, item.id, item.count});
    // An event that gave nothing opens no reward screen.
    if (!items.empty()) GetRewardFrame::m_pThis->ShowRewards(items, GetRewardFrame::Source_SandTableEvent);
}

// ---- fields that players hold

void PuzzlePlayer::_changePvpField(const MSG_RESP_SANDTABLEPVPFIELD_TEMP& record) {
    m_pvpFields[record.plot] = record;
    SandTableField* field = GetField(record.plot);
    if (!field || field->GetKind() != field->PvpField) return;
    field->SetPvpField(&m_pvpFields[record.plot]);
    field->Refresh();
    NC::Notify(SandTableChanged);
}

// The records are kept by plot, so a search by the field's own id has to walk through them. Null
// if no record has it.
MSG_RESP_SANDTABLEPVPFIELD_TEMP* PuzzlePlayer::_pvpField(i64 id) {
    for (auto& [plot, record] : m_pvpFields)
        if (record.id == id) return &record;
    return nullptr;
}

void PuzzlePlayer::Server_RespSandTablePvpField(MSG_RESP_SANDTABLEPVPFIELD* message) {
    if (_waits(message)) return;
    m_pvpFields.clear();
    // Fields that the message leaves out are forgotten, because the map was emptied first.
    for (const auto& record : message->fields()) m_pvpFields[record.plot] = {record, m_cache.ToldAt()};
    _bind();
    _showAll();
}

void PuzzlePlayer::Server_RespCollectPvpField(MSG_RESP_COLLECTPVPFIELD* message) {
    constexpr int Nothing = 34317;
    // A refusal only shows the hint. The handler goes on, since the answer also tells who owns the
    // field now.
    Refuse(message->result, Nothing);
    const MSG_RESP_SANDTABLEPVPFIELD_TEMP told = message->field;
    const auto found = m_pvpFields.find(told.plot);
    if (found == m_pvpFields.end()) return;
    MSG_RESP_SANDTABLEPVPFIELD_TEMP record = found->second;
    record.owner = told.owner;
    record.collectable = 0;
    // What is stored is gone only if the gathering succeeded; after a refusal it stays in the
    // record.
    if (!message->result) record.storage = 0;
    // Brought up to the present, so that gathering doesn't restart the time for which the field
    // has been held.
    if (const SandTableField* field = GetField(told.plot)) record.held = u32(field->GetHeld());
    _changePvpField(record);
}

void PuzzlePlayer::Server_RespSandTableOwnerInfo(MSG_RESP_SANDTABLEOWNERINFO* message) {
    m_owners[message->user] = {message->name(), "", message->avatar};
    NC::Notify(SandTableChanged);
}
const SandTableOwnerInfo* PuzzlePlayer::GetSandTableOwnerInfo(i64 user) const { return Find(m_owners, user); }

// The field comes with the message, but its time and storage start from zero.
void PuzzlePlayer::Server_RespFinishPvpField(MSG_RESP_FINISHPVPFIELD* message) {
    MSG_RESP_SANDTABLEPVPFIELD_TEMP record = message->field;
    record.held = 0;
    record.storage = 0;
    _changePvpField(record);
}

void PuzzlePlayer::Server_RespUpdateSandTableScene(MSG_RESP_UPDATESANDTABLEESSENCE* message) {
    // This message names the field by id and not by plot, unlike the ones around it.
    const MSG_RESP_SANDTABLEPVPFIELD_TEMP* known = _pvpField(message->field);
    if (!known) return;
    MSG_RESP_SANDTABLEPVPFIELD_TEMP record = *known;
    record.owner = message->owner;
    record.held = 0;
    record.storage = 0;
    // One more point of experience, from which SetPvpField works out the level.
    record.exp += 1;
    record.collectable = message->collectable;
    _changePvpField(record);
}

void PuzzlePlayer::Server_RespUpdateSandTableOwnerInfo(MSG_RESP_UPDATESANDTABLEOWNERINFO* message) {
    constexpr int Ignored = 1;
    const MSG_RESP_SANDTABLEPVPFIELD_TEMP told = message->field;
    const auto found = m_pvpFields.find(told.plot);
    // Changes are made only to fields already known; a message of kind 1 is passed over.
    if (message->kind == Ignored || found == m_pvpFields.end()) return;
    MSG_RESP_SANDTABLEPVPFIELD_TEMP record = found->second;
    const SandTableField* field = GetField(told.plot);
    // Has to be compared before the owner is overwritten. With the same owner, the essence grown
    // up to now is kept; after a change of owner the storage starts at 0.
    record.storage = field && record.owner == told.owner ? field->GetStorage() : 0;
    record.owner = told.owner;
    record.held = told.held;
    record.exp = told.exp;
    _changePvpField(record);
}

void PuzzlePlayer::Server_RespUpdatePvpField(MSG_RESP_UPDATE_PVPFIELD* message) {
    enum { TooLittle = 1, Refused = 2 };
    constexpr int Protected = 34315, RedEssence = 34357;
    // Away from the map the answer is dropped, not saved. A refusal ends here too, after its hint.
    if (!isInState(State_SandTable) || Refuse(message->result == Refused, Protected)) return;
    if (message->result == TooLittle)
        return MsgInfoFrame::m_pThis->ShowMsg(
            FormatText(GetTextInfo(Phrase::NotEnough), {GetTextInfo(RedEssence)}).c_str());
    const MSG_RESP_SANDTABLEPVPFIELD_TEMP told = message->field;
    SandTableField* field = GetField(told.plot);
    if (!field || !m_pvpFields.contains(told.plot)) return;
    MSG_RESP_SANDTABLEPVPFIELD_TEMP record = told;
    // The time held is taken from the field here, not from the message.
    record.held = u32(field->GetHeld());
    _changePvpField(record);
    // Comes after the change because the time of the upgrade is read from the field's new level.
    field->BeginUpgrade();
}

// ---- things that turn up for a while

void PuzzlePlayer::_setChest(const ChestInfo& chest) {
    // A chest counts as there while it is closed and at least one slot is unopened. With three of
    // three opened, its end becomes 0 and its plot -1, though the slots stay readable.
    const bool isThere = chest.state == chest.Closed && chest.GetOpened() < int(chest.slots.size());
    m_chest = chest;
    m_chestEnd = isThere ? m_cache.ToldAt() + chest.seconds : 0;
    if (!isThere) m_chest.plot = -1;
    _showAll();
}

// Sets everything temporary in one go. The chest comes last because _setChest redraws the map,
// which must already know the plot of the fixed event.
void PuzzlePlayer::Server_RespInitAdvancedEvent(MSG_RESP_SANDTABLEADVANCEDEVENT* message) {
    m_fixedPlot = message->isFixedDone ? -1 : message->fixedPlot;
    ChestInfo chest = message->chest;
    // Without a chest the data in the message must not count, so its state is changed before
    // _setChest looks at it.
    if (!message->hasChest) chest.state = chest.Gone;
    m_shop.clear();
    // At most six goods are taken: a count of 8 still copies six.
    for (size_t i = 0; i < std::min<size_t>(message->shopCount, 6); ++i) m_shop.push_back(std::array(message->shop)[i]);
    m_shopEnd = m_shop.empty() ? 0 : ServerNow() + message->shopSeconds;
    // Only the end of the boss is set here; its strength and skills come with a message of their
    // own.
    m_boss.end = ServerNow() + message->bossSeconds;
    m_attackTime = ServerNow() + message->recovery;
    m_battleBuff = message->buff;
    _setChest(chest);
}

void PuzzlePlayer::Server_RespUpdateAdvancedEvent(MSG_RESP_UPDATEADVANCEDEVENT* message) {
    if (_waits(message)) return;
    // With -1 no plot carries the fixed event any more.
    m_fixedPlot = message->isDone ? -1 : message->plot;
    _showAll();
}

void PuzzlePlayer::Server_RespUpdateChestInfo(MSG_RESP_UPDATECHESTINFO* message) {
    if (!CanMsgExcute()) return m_cache.Save(&message->head);
    const ChestInfo chest = message->chest;
    // A chest on a plot that has no room for finds is dropped altogether.
    if (const SandTableField* field = GetField(chest.plot); field && !field->HasRoomForFinds()) return;
    // A plot shows one find at a time, so a closed chest pushes the fixed event off its plot.
    if (chest.state == chest.Closed && chest.plot == m_fixedPlot) m_fixedPlot = -1;
    _setChest(chest);
    const bool isThere = m_chest.plot >= 0 && TimeLeft(m_chestEnd);
    // The chest's screen must not cover other news. m_newsWait is set by Server_RespEventTrigger
    // while such news is held back.
    if (isThere && !m_newsWait && !STAlertFrame::m_pThis.Shown()) ST_StreasureChestFrame::m_pThis->Show(true);
}

void PuzzlePlayer::Server_RespChestOpen(MSG_RESP_CHESTOPEN* message) {
    if (!message->result && message->slot < m_chest.slots.size()) {
        ChestInfo chest = m_chest;
        // Marks the slot as opened and fills in what it held. A slot number outside the chest was
        // turned away above.
        chest.slots[message->slot] = {0, 1, message->item, message->count};
        m_chest = chest;  // an empty chest stays until its screen is closed
        // The last slot ends the chest's time, but its plot stays set, unlike in _setChest.
        if (chest.GetOpened() == int(chest.slots.size())) m_chestEnd = 0;
        _showAll();
    }
    // Outside the check, so the screen hears of a failure as well.
    if (auto* screen = ST_StreasureChestFrame::m_pThis.existing()) screen->UpdateChest(*message);
}

void PuzzlePlayer::ReplaceOldChest(bool isReplaced) {
    // The old chest counts as over at once, before the server answers. Its plot goes along with
    // the request; if the player keeps it, -1 is sent.
    if (isReplaced) m_chestEnd = 0;
    RequestAdvancedEventTrigger(isReplaced ? Trigger_NewChest : Trigger_OldChest, isReplaced ? m_chest.plot : -1);
}

void PuzzlePlayer::Server_RespEventTrigger(MSG_RESP_SANDTABLEADVANCEDEVENT_TRIGGER* message) {
    constexpr int AnotherShop = 1;
    // The offer of another shop is told by the shop's flag together with the value 1. The same
    // value means a spell when the flag for that is set.
    const bool isOffer = message->flags & message->Shop && message->value == AnotherShop;
    if (!CanMsgExcute()) return m_cache.Save(&message->head);
    // Rewards on the screen hold back any trigger. Other news holds it back too, unless it is the
    // offer, which may close that news and take its place.
    m_newsWait = GetRewardFrame::m_pThis.Shown() || (STAlertFrame::m_pThis.Shown() && !isOffer);
    if (m_newsWait) return m_cache.Save(&message->head);
    if (isOffer) {
        if (auto* news = STAlertFrame::m_pThis.Shown()) news->Close(false);
        return AlertFrame::m_pThis->Show(Alert_SandTableEvent, {});
    }
    // A value of 0 brings no spell, and the old one is left.
    if (message->flags & message->Buff && message->value) {
        m_battleBuff = message->value;
        _placeHero();  // because the hero shines with the spell
    }
    NC::Notify(SandTableChanged);
    STAlertFrame::m_pThis->ShowAdvancedEventTrigger(message->flags);
}

bool PuzzlePlayer::HasSandTableShopEvent() const {
    // Time alone isn't enough: a shop whose goods are no longer available doesn't count.
    return TimeLeft(m_shopEnd) && std::ranges::any_of(m_shop, &RandomShopItem::IsAvailable);
}

void PuzzlePlayer::Server_RespUpdateShopInfo(MSG_RESP_UPDATERANDOMSHOPINFO* message) {
    if (_waits(message)) return;
    // The new goods replace the old ones, again at most six.
    m_shop.clear();
    for (int i = 0; i < std::min(message->count, 6); ++i) m_shop.push_back(std::array(message->goods)[size_t(i)]);
    m_shopEnd = m_cache.ToldAt() + message->seconds;
    if (auto* shop = ST_EventShopFrame::m_pThis.Shown()) shop->EndLook();
    NC::Notify(SandTableChanged);
}

// The old goods go at once, so HasSandTableShopEvent is false until the server has sent the new
// ones.
void PuzzlePlayer::ReplaceOldShop() {
    m_shop.clear();
    m_shopEnd = 0;
    RequestAdvancedEventTrigger(Trigger_NewShop, -1);
}
