/*
 * Keeps the player's pieces in one map by id and holds two links in step: the hero id inside a
 * piece, and the pointer that this hero has to the piece. The server's answers come in through the
 * Server_ methods, which store records by way of keep and take pieces out by way of
 * RemoveEquipment. Both undress a piece before it changes or goes, and keep dresses it again
 * afterwards. Only then are screens told, so that they read the new state.
 */
#include "Classes/Logic/Bag/Player_Equipment.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"

template Player_Equipment* my();

// Heroes point straight into this map. That works because a std::map never moves its entries, so
// changes must overwrite a piece in place and not replace its entry.
static std::map<int, EquipmentDataInfo> s_pieces;
// Kept, because heroes copied for a battle may still wear these pieces.
static std::vector<decltype(s_pieces)::node_type> s_former;

const std::map<int, EquipmentDataInfo>& Player_Equipment::GetEquipments() { return s_pieces; }
const EquipmentDataInfo* Player_Equipment::GetEquipmentData(int id) { return Find(s_pieces, id); }
// Worn pieces count too. The result can fall below 0: with room for 100 and 103 pieces it is -3,
// which IsEquipmentFull also takes as full.
int Player_Equipment::GetEquipmentRoom() { return StaticDB::GetEquipSettings().PackNum - int(s_pieces.size()); }

// Frees the pieces, the former ones included, without undressing anybody. No hero that still
// points to one may be asked for it afterwards.
void Player_Equipment::_clearEquipment() {
    s_pieces.clear();
    s_former.clear();
}

// ---- pieces and their wearers

static void undress(const EquipmentDataInfo& piece) {
    // The slot is emptied only if it holds this very piece, since another one may have taken it by
    // now. The piece's own hero id stays as it is; callers change it where needed.
    Hero* hero = piece.hero ? GetMainPlayer()->GetHeroById(piece.hero) : nullptr;
    if (hero && hero->GetEquipmentData(piece.GetSlot()) == &piece) hero->SetEquipmentData(nullptr, piece.GetSlot());
}

static void dress(const EquipmentDataInfo& piece) {
    if (Hero* hero = piece.hero ? GetMainPlayer()->GetHeroById(piece.hero) : nullptr)
        hero->SetEquipmentData(&piece, piece.GetSlot());
}

static const EquipmentDataInfo* keep(const EquipmentRecord& record) {
    EquipmentDataInfo piece;
    // A record that can't be read leaves the map and the heroes untouched.
    if (!piece.Set(record)) return nullptr;
    const auto [entry, isNew] = s_pieces.try_emplace(piece.id);
    // This needs the old hero and slot, so it must come before the new data overwrites them.
    // Otherwise the former wearer would keep the pointer.
    if (!isNew) undress(entry->second);
    entry->second = piece;
    dress(entry->second);
    return &entry->second;
}

// The answer names the piece's id, which its record may lack.
static const EquipmentDataInfo* keep(EquipmentRecord record, u16 id) {
    record.id = id;
    return keep(record);
}

bool Player_Equipment::RemoveEquipment(int id) {
    const auto found = s_pieces.find(id);
    if (found == s_pieces.end()) return false;
    undress(found->second);
    // Extracting the node keeps the piece at its address, so pointers to it remain valid until
    // _clearEquipment.
    s_former.push_back(s_pieces.extract(found));
    return true;
}

void Player_Equipment::Server_RespEquipmentInfo(MSG_RESP_EQUIPMENT_INFO* message) {
    for (const EquipmentRecord& record : message->pieces()) keep(record);
}

void Player_Equipment::Server_RespUpdateEquipmentInfo(MSG_UPDATE_EQUIPMENT_INFO* message) { keep(message->piece); }

void Player_Equipment::Server_RespEquipmentPutor(MSG_RESP_EQUIPMENT_PUTOROFF* message) {
    Hero* hero = message->result ? nullptr : GetMainPlayer()->GetHeroById(message->hero);
    if (!hero) return;
    for (u16 id : message->pieces()) {
        EquipmentDataInfo* piece = Find(s_pieces, id);
        if (!piece) continue;
        // Comes before the look into the slot. A piece that its wearer puts on again would
        // otherwise be found there as its own predecessor.
        undress(*piece);
        // Putting a piece into an occupied slot frees the piece that was there. It is changed
        // through the map, because the hero hands out only a const pointer.
        if (const EquipmentDataInfo* before = hero->GetEquipmentData(piece->GetSlot()); before && !message->takesOff) {
            undress(*before);
            s_pieces[before->id].hero = 0;
        }
        // Must be set before dress, which finds the wearer by this id and does nothing for 0.
        piece->hero = message->takesOff ? 0 : hero->id;
        dress(*piece);
    }
    NC::Notify(HeroChanged, false);
}

static void refreshForge() {
    if (EquipForgeFrame* forge = EquipForgeFrame::m_pThis.Shown()) forge->Reflash();
}

void Player_Equipment::GiveAway(int id) {
    if (RemoveEquipment(id)) refreshForge();
}

void Player_Equipment::Server_RespEquipmentSell(MSG_RESP_EQUIPMENT_SELL* message) {
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    for (i32 id : message->sold()) RemoveEquipment(id);
    refreshForge();
    AlertPopFrame::m_pThis->Show(Pop_Strengthening, {message->currency, message->income}, nullptr, {});
}

// ---- what the forge has done

void Player_Equipment::Server_RespEquipmentStrengthen(MSG_RESP_EQUIPMENT_STRENGTHEN* message) {
    if (message->result) return;
    const EquipmentDataInfo* piece = GetEquipmentData(message->id);
    if (!piece) return refreshForge();
    // A copy, because keep overwrites the same piece and the pointer then shows the new level. If
    // it goes from 4 to 5, only the copied 4 reveals the rise.
    const int before = piece->level;
    keep(message->piece, message->id);
    const bool hasRisen = piece->level != before;
    for (i32 id : message->consumed()) RemoveEquipment(id);
    hasRisen ? TellHeroEffect(Effect_EquipLevel) : refreshForge();
}

void Player_Equipment::Server_RespEquipmentStarUp(MSG_RESP_EQUIPMENT_STARUP* message) {
    constexpr int Succeeded = 160377, Failed = 160376;
    if (message->result) return;
    const EquipmentDataInfo* piece = GetEquipmentData(message->id);
    if (!piece) return refreshForge();
    const int before = piece->stars;
    keep(message->piece, message->id);
    const bool hasRisen = piece->stars != before;
    // The consumed piece goes whether or not the attempt succeeded. An id that isn't in the map
    // changes nothing.
    RemoveEquipment(message->consumed);
    ShowMsg(message->succeeded ? Succeeded : Failed);
    hasRisen ? TellHeroEffect(Effect_EquipStar) : refreshForge();
}

// Shared by both ways of making a piece from others. The consumed pieces go before the new one is
// stored, so a new piece that takes over one of their ids isn't removed along with them.
template <class Message>
static void make(const Message& message, bool isRaised) {
    if (message.result) return;
    std::vector<int> consumed;
    for (int id : message.consumed()) consumed.push_back(id);
    for (int id : consumed) my<Player_Equipment>()->RemoveEquipment(id);
    const EquipmentDataInfo* piece = keep(message.piece);
    // The forge goes on with the new piece, even while another screen covers it.
    EquipForgeFrame* forge = EquipForgeFrame::m_pThis.existing();
    if (!piece || !forge) return refreshForge();
    forge->ShowMade(*piece, consumed, isRaised);
}

void Player_Equipment::Server_RespEquipmentSynthesis(MSG_RESP_EQUIPMENT_SYNTHESIS* message) { make(*message, false); }
void Player_Equipment::Server_RespEquipmentOrangeSynthesis(MSG_RESP_EQUIPMENT_ADVANCED* message) {
    make(*message, true);
}

static void showReturned(const RecordList<EquipmentReturn>& returned) {
    if (EquipForgeFrame* forge = EquipForgeFrame::m_pThis.Shown()) forge->ShowReturned(returned);
}

void Player_Equipment::Server_RespEquipmentRefine(MSG_RESP_EQUIPMENT_REFINE* message) {
    if (!GetEquipmentData(message->id)) return;
    // The result is turned into a message first; any result but 0 then leaves the piece as it was.
    ToastFor(message->result, {{3, 160422}, {4, Phrase::TooLittle}, {5, Phrase::TooLittleCredit}});
    if (message->result) return refreshForge();
    keep(message->piece, message->id);
    TellHeroEffect(Effect_EquipRefined);
    showReturned(message->returned());
}

void Player_Equipment::Server_RespEquipmentRefineReset(MSG_RESP_EQUIPMENT_REFINE_RESET* message) {
    ToastFor(message->result, {{4, Phrase::BagFull}});
    if (message->result || !GetEquipmentData(message->id)) return;
    keep(message->piece, message->id);
    refreshForge();
    showReturned(message->returned());
}

void Player_Equipment::Server_RespEquipmentCast(MSG_RESP_EQUIPMENT_CAST* message) {
    if (message->result || !GetEquipmentData(message->id)) return refreshForge();
    keep(message->piece, message->id);
    refreshForge();
    // A reset shows what is given back, while an ordinary cast shows the entry and its gain.
    if (message->isReset) return showReturned(message->returned());
    if (EquipForgeFrame* forge = EquipForgeFrame::m_pThis.Shown()) forge->ShowCast(message->entry, message->gain);
}
