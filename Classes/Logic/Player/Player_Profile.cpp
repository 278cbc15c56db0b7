/*
 * Keeps how the player and others appear: the worn head, the owned frames, the heads of other
 * players and the frames that still have a red dot. Server answers fill static maps that the
 * getters read, and changes are announced through NC::Notify. The red dots are the part that
 * outlives a session: they go to the device's local data as text and come back in _resetProfile,
 * which therefore has to run before the server's frame list, since that list then drops dots of
 * frames no longer owned.
 */
#include "Classes/Logic/Player/Player_Profile.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/ProfileHandler.h"
#include "Classes/UI/System/CreateRoleFrame.h"
#include "battle/SceneBattleProcessor.h"

template Player_Profile* my();

constexpr const char* NewFrames = "RedTipPlayerAvatarFrame";

static HeadInfo s_head{};
static std::map<u16, HeadFrameInfo> s_frames;
static std::set<u16> s_newFrames;
static std::map<i64, PlayerHeadInfo> s_heads;
static std::map<u32, PlayerHeadInfo> s_reportHeads;
static u32 s_registerTime;
static std::string s_copied;

void Player_Profile::_resetProfile() {
    s_frames.clear();
    s_heads.clear();
    s_reportHeads.clear();
    _loadPlayAvatarFrameLocalData();
}

// ---- name and head

void Player_Profile::SetHeadInfo(HeadInfo head) { s_head = head; }

HeadInfo Player_Profile::GetHeadInfo() {
    // Avatar and frame fall back separately, so a player with a chosen avatar and frame 0 keeps
    // the avatar and gets the default frame.
    return {s_head.avatar ? s_head.avatar : StaticDB::GetDefaultAvatarHeroID(),
            s_head.frame ? s_head.frame : StaticDB::GetDefaultAvatarFrameID()};
}

bool Player_Profile::IsAvalidAvatar(u16 avatar) {
    // An avatar is valid if it comes from the configured heroes or from the skins that the
    // player's avatar list holds.
    return std::ranges::count(StaticDB::GetAvatarConfigHeroIDs(), avatar) ||
           std::ranges::count(Player_HeroSkin::m_pThis->GetAvatars(), avatar);
}

static void takeName(const MSG_RESP_RENAME& message) {
    constexpr int Renamed = 34751, Refused = 71, Taken = 155, NoNameTag = 154;
    // Results 1 to 4 share one text. A result other than 0 ends here, with the old name kept and
    // the rename window left open.
    ToastFor(message.result, {{1, Refused}, {2, Refused}, {3, Refused}, {4, Refused}, {5, Taken}, {6, NoNameTag}});
    if (message.result) return;
    GetMainPlayer()->SetName(message.name().c_str());
    NC::Notify(PlayerNameChanged, message.name());
    CreateRoleFrame::m_pThis->Close(true);
    ShowMsg(Renamed);
    NC::Notify(PlayerRenamed);
}

void Player_Profile::Server_RespRename(MSG_RESP_RENAME* message) {
    // A name has its own path, with messages for each result; an avatar or frame is taken over
    // directly into s_head.
    if (message->kind == Rename_Name) return takeName(*message);
    if (message->kind == Rename_Avatar) s_head.avatar = message->worn.avatar;
    if (message->kind == Rename_Frame) s_head.frame = message->worn.frame;
    if (message->kind <= Rename_Frame) NC::Notify(AvatarChanged);
}

// ---- frames

const HeadFrameInfo* Player_Profile::GetAvatarFrameInfo(u16 frame) { return Find(s_frames, frame); }

bool Player_Profile::IsAvalidAvatarFrame(u16 frame) {
    // The default frame is valid without an entry in s_frames, so it can be worn before any list
    // has arrived.
    return frame == StaticDB::GetDefaultAvatarFrameID() || s_frames.contains(frame);
}

void Player_Profile::Server_RespAvatarFrameInfo(MSG_RESP_HEADFRAME_LIST* message) {
    for (const HeadFrameInfo& frame : message->frames()) s_frames[u16(frame.id)] = frame;
    // Dots loaded from the device may belong to frames that the player has lost. Without this,
    // HasRedPlayerAvatarFrame would stay true for a frame that isn't there to be looked at.
    std::erase_if(s_newFrames, [](u16 frame) { return !s_frames.contains(frame); });
}

void Player_Profile::Server_RespUpdateAvatarFrameInfo(MSG_UPDATE_HEADFRAME_INFO* message) {
    const HeadFrameInfo frame = message->frame;
    const u16 id = frame.id;
    // Ownership is read before the map changes, because the dot above a new frame and the decision
    // to save both depend on the earlier state.
    const bool isOwned = s_frames.contains(id), hasEnded = frame.HasEnded(message->now);
    if (hasEnded) {
        s_frames.erase(id);
        s_newFrames.erase(id);
    } else {
        if (!isOwned) s_newFrames.insert(id);
        s_frames[id] = frame;
    }
    const bool isWorn = hasEnded && GetHeadInfo().frame == id;
    // If the worn frame has ended, the server is asked to put on the default one; otherwise the
    // screens are told that the frames changed.
    isWorn ? RequestChangeAvatarFrame(StaticDB::GetDefaultAvatarFrameID()) : NC::Notify(AvatarFramesChanged, char(2));
    // The two flags are equal when a frame was gained (not owned, not ended) or lost (owned,
    // ended). A frame that is merely renewed leaves the dots alone and needs no saving.
    if (isOwned == hasEnded) _savePlayAvatarFrameLocalData();
}

void Player_Profile::DoRequestBuyAvatarFrame(u16 frame) { RequestBuyAvatarFrame(frame); }

void Player_Profile::Server_RespBuyAvatarFrame(MSG_RESP_BUY_HEADFRAME* message) {
    enum { TooPoor = 1, OwnedForGood = 3 };
    enum { ForItem = 1, ForMoney };
    constexpr int NoItem = 34799, HasIt = 170008;
    const T_AvatarFrameInfo* frame = StaticDB::GetAvatarFrameInfo(message->frame);
    if (message->result == OwnedForGood) ShowMsg(HasIt);
    // The text depends on how the frame is obtained, so this needs its table row; without a row no
    // such message is shown.
    if (message->result == TooPoor && frame)
        ToastFor(frame->Access, {{ForItem, NoItem}, {ForMoney, Phrase::MoreThanHeld}});
    // Listeners and the bag are told of each result, refusals included.
    NC::Notify(AvatarFrameBought, u16(message->frame), u8(message->result));
    CItemMgr::m_pThis->ResponseBuyAvatarFrame(message->frame, message->result);
}

// ---- frames that the player hasn't looked at yet

bool Player_Profile::HasRedPlayerAvatarFrame() { return !s_newFrames.empty(); }
bool Player_Profile::IsRedPlayerAvatarFrame(u16 frame) { return s_newFrames.contains(frame); }

bool Player_Profile::RemoveRedPlayerAvatarFrame(u16 frame) {
    // Saving also notifies, so a frame without a dot returns early and causes neither.
    if (!s_newFrames.erase(frame)) return false;
    _savePlayAvatarFrameLocalData();
    return true;
}

void Player_Profile::_savePlayAvatarFrameLocalData() {
    std::string text;
    // Each id is followed by a comma: frames 12 and 40 are stored as "12,40,". The loader splits
    // on the same comma.
    for (u16 frame : s_newFrames) text += std::to_string(frame) + ",";
    SaveLocalData(NewFrames, text);
    NC::Notify(ProfileNewsChanged);
}

void Player_Profile::_loadPlayAvatarFrameLocalData() {
    s_newFrames.clear();
    for (int frame : SplitStdStringInt(LoadLocalData(NewFrames), ",")) s_newFrames.insert(u16(frame));
    // 0 stands for the default head and can't have a dot, so a 0 that comes out of the split text
    // must not count as one.
    s_newFrames.erase(0);
}

// ---- profiles of other players

const PlayerHeadInfo* Player_Profile::GetPlayerHeadInfo(i64 user) { return Find(s_heads, user); }
const PlayerHeadInfo* Player_Profile::GetPlayerHeadInfoByReportId(u32 report) { return Find(s_reportHeads, report); }

void Player_Profile::Server_RespPlayerHeads(MSG_RESP_PLAYER_HEAD_LIST* message) {
    for (const PlayerHeadInfo& head : message->heads()) {
        // A head with a user id is filed under it even if it also has a report; the report is the
        // key for heads without one. An entry with neither is dropped.
        if (head.user)
            s_heads[i64(head.user)] = head;
        else if (head.report)
            s_reportHeads[u32(head.report)] = head;
    }
}

// ---- the player's own heroes

std::vector<Hero*> Player_Profile::GetShowHeroes() {
    const MSG_RESP_PLAYER_PROFILE& profile = GetMainPlayer()->GetProfile();
    std::vector<Hero*> heroes;
    // The count is limited to the array's size, and ids that match no held hero are skipped, so
    // the result can be shorter than heroCount.
    for (size_t i = 0; i < std::min<size_t>(profile.heroCount, profile.heroIds.size()); ++i)
        if (Hero* hero = GetMainPlayer()->GetHeroById(profile.heroIds[i])) heroes.push_back(hero);
    return heroes;
}

int Player_Profile::GetHeroMarkNum() {
    std::set<int> marks;
    // Heroes that share a Mark fall together in the set: marks 5, 5 and 8 give 2. Heroes without
    // table info aren't counted.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info) marks.insert(hero->info->Mark);
    return int(marks.size());
}

void Player_Profile::SetRegisterTime(u32 time) { s_registerTime = time; }
u32 Player_Profile::GetRegisterTime() { return s_registerTime; }
void Player_Profile::SetCopyedString(std::string text) { s_copied = std::move(text); }
const std::string& Player_Profile::GetCopyedString() { return s_copied; }

u32 Player_Profile::GetHeroPower(int id) {
    const Hero* hero = GetMainPlayer()->GetHeroById(id);
    if (!hero) return 0;
    // The battle code rates soldiers, so the hero is described as a temporary one by type, base
    // id, level and skill level. Both levels are narrowed to u8 and have to stay within 255.
    CBaseSoldier soldier;
    soldier.type = Object_Hero;
    soldier.baseId = hero->baseId;
    soldier.level = u8(hero->level);
    soldier.SetSkillLevel(u8(hero->skillLevel));
    return u32(SceneBattleProcessor::GetHeroBattlePower(&soldier));
}
