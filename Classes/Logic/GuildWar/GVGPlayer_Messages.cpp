// Messages of the server about the world. While the map is loading, those about its state wait.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/ThornsScene.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/GuildWar/GVGBattleReportFrame.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "Classes/UI/GuildWar/GVGCityLevelUpFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"
#include "Classes/UI/GuildWar/GVGExpeditionFrame.h"
#include "Classes/UI/GuildWar/GVGHeroRecoveryFrame.h"
#include "Classes/UI/GuildWar/GVGHeroTeamFrame.h"
#include "Classes/UI/GuildWar/GVGInfoPopFrame.h"
#include "Classes/UI/GuildWar/GVGLegionFrame.h"
#include "Classes/UI/GuildWar/GVGLookFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGMsgInfoFrame.h"
#include "Classes/UI/GuildWar/GVGRankFrame.h"
#include "Classes/UI/GuildWar/GVGTaskFrame.h"
#include "Classes/UI/GuildWar/GVGThumbnailFrame.h"
#include "Classes/UI/GuildWar/WarPanel.h"

static Player_GVG* war() { return Player_GVG::m_pThis; }

// A result of true tells the handler to stop. In Phase_Loading the message first goes into m_cache
// through its head; in any other phase that CanMsgExcute turns down, it is simply dropped.
// Handlers that call this must do so before they change anything, or a kept message would take
// effect in part too early.
template <class Message>
bool GVGPlayer::_waits(Message* message) {
    if (CanMsgExcute()) return false;
    if (m_phase == Phase_Loading) m_cache.Save(&message->head);
    return true;
}

// The amounts are totals, not differences: each entry replaces the known amount, types that aren't
// listed keep theirs, and of two entries for one type the later one counts.
void GVGPlayer::_setResources(const RecordList<GVGResource>& resources) {
    for (GVGResource resource : resources) m_resources[GVG_RES_TYPE(resource.type)] = resource.amount;
}

void GVGPlayer::_updateUIRes() {
    GVGMainFrame::m_pThis->UpdatePlayerResInfo();
    GVGHeroRecoveryFrame::m_pThis->Refresh();
    GVGExpeditionFrame::m_pThis->UpdateTopCanvas();
}

// ---- the war, and the alliance's resources

// If the server says that a protection is over, it ends here within a second; that opens the cities.
static float protectionOf(u32 told, float known) { return told ? float(told) : std::min(known, 0.1f); }

// Called by Player_GVG::_take with the stored record, if that was asked for the world. The flag is
// set even if the rest can't run yet, because the handlers of the sync messages ignore everything
// until a season has come.
void GVGPlayer::Server_RespSeason(const GVGSeason& season) {
    constexpr u32 Hour = 3600;
    m_hasSeason = true;  // comes as the last message while the world loads
    if (!CanMsgExcute()) return;
    // Starts the time that is left of the current hour. With hourTime 4000, 4000 % 3600 is 400, so
    // 3200 seconds remain; exactly on the hour it is a full 3600 and not 0.
    m_production.Startup(float(Hour - season.hourTime % Hour));
    _takeHeroes(season.heroes);  // who comes for the first time hears only now who fights for him
    // marches and entrusted share their index: entry i of both belongs to the same line-up, found
    // by the team number in the march.
    for (size_t i = 0; i < season.marches.size(); ++i) {
        const MsgGVGMapMarch& march = season.marches[i];
        GVGLineup* lineup = GetGVGLineup(march.team);
        if (!lineup) continue;
        lineup->heroes = GetHeroesOf(march.team);  // because the answer to a change may have been lost
        lineup->SetMsgGVGMapMarch(march);
        lineup->isEntrusted = season.entrusted[i] == 1;
        // Asked after the line-up has taken the record. A line-up that has a march by then isn't
        // moved a second time.
        if (!lineup->GetMarch()) LineUpMoveToLot(march);
    }
    // seasonOf and the handlers in Player_GVG append the scores to this list as ordinary
    // resources, so this loop sets them too. As they stand at the end, they win over an earlier
    // entry of the same type.
    for (const GVGResource& resource : season.resources) m_resources[GVG_RES_TYPE(resource.type)] = resource.amount;
    // A told time replaces the known one. If 0 is told, 40 known seconds shrink to 0.1 and then
    // run out by themselves, while a known 0 stays 0.
    for (size_t i = 0; i < m_protection.size(); ++i)
        m_protection[i] = protectionOf(season.protection[i], m_protection[i]);
    UpdateUITeamState();
    _updateUIRes();
    _showProtection();
}

void GVGPlayer::Server_RespGVGSyncData(MSG_RESP_GVG_SYNC_DATA* message) {
    // The season is tested first, so a message that comes before it is dropped and not kept.
    // Nothing is lost by that, since the season record brings the resources and scores itself.
    if (!m_hasSeason || _waits(message)) return;
    m_resources[GVGRes_Union] = i32(message->unionScore);
    m_resources[GVGRes_Imperial] = i32(message->imperialScore);
    m_resources[GVGRes_Points] = i32(message->points);
    m_resources[GVGRes_OtherPoints] = i32(message->otherPoints);
    _setResources(message->resources());
    if (message->hasLineUp == 1) UpdateLineUpMarchInfo(message->lineUp);
    _updateUIRes();
}

// Moves the title of a city to one member. For lot 500 passing from user 7 to user 9, the entry of
// 7 goes from 500 to 0 and that of 9 becomes 500. With lord 0 the title is only taken away. A lord
// who isn't in m_members leaves the city without a marked member.
void GVGPlayer::_setLord(i32 lot, i64 lord) {
    for (auto& [user, member] : m_members) {
        // Cleared before the next line sets it, so a lord who keeps the city also keeps the title.
        if (member.lordOf == lot) member.lordOf = 0;
        if (lord && user == lord) member.lordOf = lot;
    }
}

// Tells the player that the alliance has won or lost a city, and how many plots it holds now.
static void tellCity(GVGPlayer& world, const GVGLot& lot, bool isWon) {
    constexpr int Fallen = 133275, Ours = 133276, Plots = 965322;
    // Other kinds of lot pass without a word, and so does everything while the main frame isn't
    // shown.
    if (!lot.IsCityType(City_Imperial, City_Capital) || !GVGMainFrame::m_pThis.Shown()) return;
    // If this text is empty, the format below is empty as well, and the second line stays blank
    // instead of showing bare numbers.
    const char* plots = GetTextInfo(Plots);
    GVGMsgInfoFrame::m_pThis->ShowMsg(
        FormatText(GetTextInfo(isWon ? Ours : Fallen), {lot.GetCityName(), lot.GetXY().x, lot.GetXY().y}),
        FormatText(*plots ? "%s %d/%d" : "", {plots, world.GetResNum(GVGRes_Area), world.GetResMaxNum(GVGRes_Area)}),
        isWon ? GVGMsgInfoFrame::Good : GVGMsgInfoFrame::Bad, GVGMsgInfoFrame::Plain);
}

void GVGPlayer::Server_RespGVGSyncGuildData(MSG_RESP_GVG_SYNC_GUILD_DATA* message) {
    if (!m_hasSeason || _waits(message)) return;
    m_resources[GVGRes_Union] = i32(message->unionScore);
    m_resources[GVGRes_Imperial] = i32(message->imperialScore);
    // Set before tellCity is called further down, so that the number of plots it shows already
    // includes this change.
    m_resources[GVGRes_Area] = i32(message->area);
    m_resources[GVGRes_Points] = i32(message->points);
    m_resources[GVGRes_OtherPoints] = i32(message->otherPoints);
    // The two wars send the time of their gates in different fields. Both end up in the third slot
    // of m_protection, the one that Server_RespGVGMapGuildInfo closes for the time being.
    const u32 gate = war()->IsGVGThorns() ? message->nationsGate : message->allianceGate;
    m_protection = {protectionOf(message->protection[0], m_protection[0]),
                    protectionOf(message->protection[1], m_protection[1]), protectionOf(gate, m_protection[2])};
    if (war()->IsGVGThorns()) war()->SetThornsTransferTime(message->transferTime);
    if (message->hasLot == 1) {
        const MsgGVGLotInfo info = message->lot;
        GVGLot* lot = GetLot(i32(info.lot));
        _countCity(*message);
        if (message->change == Lot_OtherLord) {
            // Asked before _setLord passes the title on, because the question is who held the city
            // until now. The player is told, and the legion frame closes, only if he was the lord
            // and no longer is.
            if (GetCityLordUserId(i32(info.lot)) == GetUserId() && info.lord != GetUserId()) {
                ShowMsg(143022);
                if (auto* legion = GVGLegionFrame::m_pThis.Shown()) legion->Close(false);
            }
            _setLord(i32(info.lot), info.lord);
        } else if (message->change == Lot_Lost && lot && lot->IsCityType(City_Imperial, City_Capital)) {
            _setLord(i32(info.lot), 0);
        }
        // The record is applied under the stamp the lot already has; Server_RespGVGLotInfo passes
        // the stamp of its message instead.
        if (lot) lot->SyncMsgGVGLotInfoFromMsg(lot->GetStamp(), info, true);
        // Follows the update of the lot, and speaks only of a gain or a loss; a mere change of
        // lord brings no such message.
        if (lot && (message->change == Lot_Gained || message->change == Lot_Lost))
            tellCity(*this, *lot, message->change == Lot_Gained);
        if (lot && message->change != Lot_Same) GVGConsortiaFrame::m_pThis->RespGVGSyncGuildData(*lot);
    }
    GVGMainFrame::m_pThis->UpdatePlayerResInfo();
}

// ---- the map

void GVGPlayer::Server_RespGVGMapInfo(MSG_RESP_GVG_MAP_INFO* message) {
    // After a refusal the squares keep their former stamps, so the next request names the same
    // ones again and the server can still send what was not delivered.
    if (message->result) return;
    GVGRegion::m_pThis->Answer(message->stamp);
    m_campTime = message->stamp;
}

// Replaces the whole entry, so the footprint around a former camp disappears with it. The camp's
// lot gets the record only if GetLot knows it; the entry in m_guilds is made in either case.
void GVGPlayer::_applyGuild(const MsgGVGGuild& record) {
    GVGGuild& guild = m_guilds[record.alliance];
    guild = {
        .alliance = record.alliance, .camp = i32(record.camp), .name = PlainText(TextOf(record.name)), .footprint = {}};
    GVGRegion::GetGrid().around(guild.camp, 1, [&](int lot) { guild.footprint.insert(lot); });
    if (GVGLot* camp = GetLot(guild.camp)) camp->SyncMsgGVGGuildFromMsg(record);
}

void GVGPlayer::Server_RespGVGMapGuildInfo(MSG_RESP_GVG_MAP_GUILD_INFO* message) {
    constexpr float Closed = 1000;  // until the server tells the exact time
    if (_waits(message)) return;
    // Steps in only if no time is running. A countdown that is already known is more exact than
    // this stopgap and stays as it is.
    if (message->isGateClosed == 1 && m_protection[2] <= 0) m_protection[2] = Closed;
    for (MsgGVGGuild guild : message->guilds()) {
        // An alliance is built anew only if it is unknown or its camp or name has changed. The
        // name goes through PlainText before the comparison, because the stored one did too; the
        // raw text could differ each time.
        const GVGGuild* known = GetGuildByID(guild.alliance);
        if (!known || known->camp != i32(guild.camp) || known->name != PlainText(TextOf(guild.name)))
            _applyGuild(guild);
    }
}

// The server sends this once on each visit.
void GVGPlayer::Server_RespGVGMapGuildLotInfo(MSG_RESP_GVG_MAP_GUILD_LOT_INFO* message) {
    if (_waits(message)) return;
    // The first entries of the list are the pending cities, the others already produce. With
    // pending 2 and five cities, two go to m_pending and three to m_producing. Both lists are only
    // appended to, so a second message on the same visit would double them.
    size_t pending = message->pending;
    i32 area = 0;
    for (GVGCityInfo city : message->cities()) {
        (pending ? --pending, m_pending : m_producing).push_back(city);
        // The plots of pending cities count towards the area as well.
        area += city.count;
    }
    m_resources[GVGRes_Area] = area;
    _updateUIRes();
}

void GVGPlayer::Server_RespGVGMapLotInfo(MSG_RESP_GVG_MAP_LOT_INFO* message) {
    if (_waits(message)) return;
    // A refresh of the whole map moves m_campTime and leaves the stamps of the squares alone. They
    // are then still asked about with their own older stamps, and no news about them is skipped.
    const bool isCampRefresh = message->isWholeMap == 1 && message->isRefresh;
    for (MsgGVGMapLot record : message->lots()) {
        GVGLot* lot = GetLot(i32(record.lot));
        // A lot with a centre id doesn't take the record, but its square is stamped all the same.
        if (lot && !lot->GetCentreId()) lot->SyncMsgGVGMapLotFromMsg(record);
        GVGArea* area = isCampRefresh ? nullptr : GVGRegion::m_pThis->GetArea(i32(record.lot));
        if (area) area->stamp = message->stamp;
    }
    if (isCampRefresh) m_campTime = message->stamp;
    if (message->isWholeMap == 1) GVGThumbnailFrame::m_pThis->ReflashThumbnail();
}

void GVGPlayer::Server_RespGVGMapOtherMarchInfo(MSG_RESP_GVG_MAP_OTHER_MARCH_INFO* message) {
    if (_waits(message)) return;
    // A march whose starting lot isn't known can't be shown and is passed over.
    for (MsgGVGMapMarchOther record : message->marches())
        if (GVGLot* start = GetLot(i32(record.from))) start->Start(GVGMapMarch::Create(record));
}

void GVGPlayer::Server_RespGVGMapMarchInfo(MSG_RESP_GVG_MAP_MARCH_INFO* message) {
    if (_waits(message)) return;
    for (MsgGVGMapMarch record : message->marches()) {
        GVGLot *start = GetLot(i32(record.from)), *target = GetLot(i32(record.to));
        // The player's own marches belong to his line-ups and don't appear as those of an ally.
        // The move is made even if no line-up has this team number.
        if (record.user == GetUserId()) {
            if (GVGLineup* own = GetGVGLineup(record.team)) own->SetMsgGVGMapMarch(record);
            LineUpMoveToLot(record);
        } else if (record.seconds) {
            // While seconds remain, the march of an ally is attached to the lot it starts from.
            if (start) start->Start(GVGMapMarch::Create(MarchOf_Ally, record));
        } else if (record.type == March_Garrison && target) {
            // With no seconds left, only a garrison is still of interest, and it is attached to
            // its target. Other marches that have arrived are ignored.
            target->Start(GVGMapMarch::Create(March_Settling, record));
        }
    }
}

void GVGPlayer::Server_RespGVGLotInfo(MSG_RESP_GVG_LOT_INFO* message) {
    // The result is looked at after the wait, so a refused answer may be kept while the map loads
    // and is dropped when its turn comes.
    if (_waits(message) || message->result) return;
    const MsgGVGLotInfo info = message->lot;
    GVGLot* lot = GetLot(i32(info.lot));
    if (lot && !lot->GetCentreId()) lot->SyncMsgGVGLotInfoFromMsg(message->stamp, info, false);
    GVGCityLevelUpFrame::m_pThis->ReflashCityInfo(info);
}

void GVGPlayer::Server_RespGVGMapGuildMemberInfo(MSG_RESP_GVG_MAP_GUILD_MEMBER_INFO* message) {
    if (_waits(message)) return;
    // Adds or overwrites by user id. Members who aren't in the message stay, so the list may come
    // in several parts.
    for (MsgGVGGuildMember member : message->members()) m_members[member.user] = member;
}

void GVGPlayer::Server_RespThornsMapViewLotInfo(MSG_RESP_THORNS_MAP_VIEW_LOT_INFO* message) {
    if (_waits(message)) return;
    // The cast gives null if there is no world scene or it is of another kind; the fog is then
    // left alone. Lot numbers of 0 and below are skipped too.
    auto* scene = dynamic_cast<ThornsScene*>(GetWorldScene());
    for (i32 lot : message->lots())
        if (lot > 0 && scene) scene->RemoveFogOfWarByFloorId(lot);
}

// ---- the alliance's marks on the map

void GVGPlayer::_takeLabels(const RecordList<MsgGVGLabel>& labels) {
    // The message brings the full list, so the old one is set aside and compared. With former
    // marks on lots 10 and 20 and new ones on 20 and 30, the lots 20 and 30 are marked and 10
    // loses its mark. m_labels is filled before any lot is touched.
    const auto former = std::exchange(m_labels, {});
    for (MsgGVGLabel label : labels) m_labels[label.lot] = PlainText(TextOf(label.text));
    for (const auto& [id, text] : m_labels)
        if (GVGLot* lot = GetLot(id)) lot->AddGuildMark();
    for (const auto& [id, text] : former)
        if (GVGLot* lot = m_labels.contains(id) ? nullptr : GetLot(id)) lot->RemoveGuildMark();
    GVGMainFrame::m_pThis->UpdateLotInfo();
}

void GVGPlayer::Server_RespGVGLabelInfo(MSG_RESP_GVG_LABEL_INFO* message) {
    if (_waits(message)) return;
    _takeLabels(message->labels());
    GVGMainFrame::m_pThis->RefreshMapTip(false);
}
void GVGPlayer::Server_RespGVGSyncLabel(MSG_RESP_GVG_SYNC_LABEL* message) {
    // Unlike the full answer above, this one isn't kept while the map is loading.
    if (!m_hasSeason || !CanMsgExcute()) return;
    // Taken before _takeLabels replaces the list. The tip is told of news only if there are more
    // marks than before; a mark that merely moves doesn't count.
    const size_t former = m_labels.size();
    _takeLabels(message->labels());
    GVGMainFrame::m_pThis->RefreshMapTip(former < m_labels.size());
}
void GVGPlayer::Server_RespGVGSetLabel(MSG_RESP_GVG_SET_LABEL* message) {
    // Only confirms the order. The marks themselves change when a list of labels arrives and goes
    // through _takeLabels.
    if (!message->result) ShowMsg(message->isSet == 1 ? 133192 : 133193);
}

// ---- answers to orders

void GVGPlayer::Server_RespGVGLineUpInfo(MSG_RESP_GVG_LINE_UP_INFO* message) {
    if (!message->result) UpdateLineUpMarchInfo(message->lineUp);
}

void GVGPlayer::Server_RespGVGOperateLine(MSG_RESP_GVG_OPERATE_LINE* message) {
    constexpr u8 Entrusts = 2, Entrusted = 3;
    // A refusal changes neither line-up nor resources. The expedition frame is told first, so that
    // it doesn't go on waiting for an answer.
    if (message->result) {
        GVGExpeditionFrame::m_pThis->Refused();
        return ToastFor(message->result, {{1, Phrase::TooLittle},
                                          {4, 133323},
                                          {5, 133108},
                                          {8, 133107},
                                          {9, 133065},
                                          {10, 133109},
                                          {11, 133118},
                                          {14, 143021}});
    }
    // For Entrusted, the line-up and the resources in the message aren't used; only the displays
    // below are refreshed.
    if (message->operation != Entrusted) {
        GVGExpeditionFrame::m_pThis->SetTeamWaitingReply(message->lineUp.march.team, false);
        UpdateLineUpMarchInfo(message->lineUp);
        _setResources(message->resources());
        if (message->operation == Entrusts) ShowMsg(143016);
    }
    _updateUIRes();
    UpdateUITeamState();
}

void GVGPlayer::Server_RespGVGGiveUpLot(MSG_RESP_GVG_GIVE_UP_LOT* message) {
    constexpr u8 NoRight = 6, Ends = 1;
    if (message->result == NoRight) ShowMsg(133099);
    GVGLot* lot = GetLot(i32(message->lot));
    // Kind 0 starts giving up the lot and kind 1 ends it; anything higher changes nothing here.
    if (message->result || !lot || message->kind > Ends) return;
    // Works on a copy of the present record, so everything but the state and its seconds stays as
    // it was.
    MsgGVGLotInfo info = lot->GetLotInfo();
    info.state = message->kind == Ends ? LotState_Normal : LotState_GivenUp;
    info.seconds = message->kind == Ends ? 0 : message->seconds;
    lot->Apply(info);
}

void GVGPlayer::Server_RespGVGEditLineUp(MSG_RESP_GVG_EDIT_LINE_UP* message) {
    constexpr int Refused = 965320;
    ShowMsg(message->result ? Refused : Phrase::LineUpSaved);
    // Passed on after a refusal too, because Player_GVG takes one waiting edit from its queue for
    // each answer. Without this call the next answer would be matched with the wrong edit.
    war()->Server_RespGVGEditLineUp(!message->result);
    GVGHeroTeamFrame::m_pThis->Saved();
}

void GVGPlayer::Server_RespGVGUpgradeLot(MSG_RESP_GVG_UPGRADE_LOT* message) {
    if (message->result) return;
    ShowMsg(110077);
    _setResources(message->resources());
    const MsgGVGLotInfo info = message->lot;
    if (GVGLot* lot = GetLot(i32(info.lot))) lot->Apply(info);
    _updateUIRes();
    UpdateUITeamState();
    // Takes the record from the message, so the frame is right even if the lot isn't known here.
    GVGCityLevelUpFrame::m_pThis->ReflashCityInfo(info);
}

void GVGPlayer::Server_RespGVGHeroRecover(MSG_RESP_GVG_HERO_RECOVER* message) {
    if (message->result) return;
    for (MsgGVGHeroRecover entry : message->heroes())
        if (GVGClientHero* hero = GetGVGHero(entry.hero)) {
            hero->strength = entry.strength;
            // A hero with any strength no longer has to rest; one who is still at 0 keeps his
            // remaining time.
            if (entry.strength) hero->rest = 0;
        }
    _setResources(message->resources());
    UpdateUITeamState();
    _updateUIRes();
}

void GVGPlayer::Server_RespGVGGuildLotInfo(MSG_RESP_GVG_GUILD_LOT_INFO* message) {
    m_isAskingLots = false;
    for (GVGGuildLotInfo record : message->lots())
        if (GVGLot* lot = GetLot(i32(record.lot))) lot->SyncMsgGVGGuildLotInfo(record);
    // The lots take each part as it comes, but the frames are redrawn only once, after the last
    // part.
    if (message->isLast != 1) return;
    GVGCityLevelUpFrame::m_pThis->ReflashAllCityInfo();
    GVGConsortiaFrame::m_pThis->RespGVGGuildLotInfo();
}

void GVGPlayer::Server_RespGVGReward(MSG_RESP_GVG_REWARD* message) {
    constexpr u8 HolyFire = 3;
    if (message->result) {  // the reward may already have been claimed, and that answer was lost
        // Asks for the season again, without squares, so that the reward bits match the server's.
        // If such a question is already open, no second one is sent.
        if (message->kind != HolyFire) war()->MyRequestSeasonInfo(0, {}, GVG_Alliances);
        return;
    }
    ShowMsg(Phrase::AlreadyCollected);
    if (message->kind != HolyFire) {
        war()->SetRewards(message->rewards);
        GVGInfoPopFrame::m_pThis->Refresh();
        GVGRankFrame::m_pThis->RefreshReward();
    }
    // 34 is the entrance that Worlds in Player_GVG.cpp gives to the war of the alliances.
    BattleEntraceFrame::m_pThis->Reflash(message->kind == HolyFire ? 23 : 34);
}

// ---- news and tasks

void GVGPlayer::Server_RespGVGBattleReportTip(MSG_RESP_GVG_REPORTID* message) {
    GVGMainFrame::m_pThis->ReflashBattleReportID(*message);
}

void GVGPlayer::Server_RespGVGTaskInfo(MSG_RESP_GVG_GUILDTASK* message) {
    m_tasks.clear();
    for (GVGGuildTask task : message->tasks()) m_tasks.push_back(task);
    if (m_tasks.empty()) return;
    m_taskPoints = message->refresh;
    GVGTaskFrame::m_pThis->RefreshTask(true);
    GVGMainFrame::m_pThis->ReflashTaskRed();
}

void GVGPlayer::Server_RespGVGTaskGetReward(MSG_RESP_GVG_GUILDTASK_REWARD* message) {
    constexpr int FirstOfJourney = 2, TakenBefore = 4;
    ToastFor(message->result, {{2, Phrase::LargestBag}, {3, 40062}, {TakenBefore, Phrase::AlreadyCollected}});
    const bool isGiven = !message->result && message->isGiven, isOfJourney = message->source >= FirstOfJourney;
    // Goes on if the reward was given, or if a task of this war had been rewarded before. With
    // result 4 and source 1 the task is still marked as taken, which makes up for a lost answer;
    // with source 2 the handler ends here.
    if (!isGiven && (isOfJourney || message->result != TakenBefore)) return;
    if (isGiven) ShowMsg(Phrase::AlreadyCollected);
    // Tasks from source 2 upwards are kept by Player_Journey and never appear in m_tasks.
    if (isOfJourney) return my<Player_Journey>()->SetGCSELTask(message->task);
    for (GVGGuildTask& task : m_tasks)
        if (task.id == message->task) task.isTaken = 1;
    GVGTaskFrame::m_pThis->RefreshTask(true);
    GVGMainFrame::m_pThis->ReflashTaskRed();
}

void GVGPlayer::Server_RespGVGTaskComplete(MSG_RESP_GVG_GUILDTASK_COMPLETE* message) {
    for (GVGGuildTask& task : m_tasks)
        if (task.id == message->task) task.isComplete = 1;
    GVGMainFrame::m_pThis->ReflashTaskRed();
    GVGTaskFrame::m_pThis->RefreshTask(false);
}

void GVGPlayer::Server_RespGetGVGChatData(MSG_RESP_GVG_GETCHAT* message) {
    GVGChatFrame::m_pThis->RespGetGVGChat(*message);
}
void GVGPlayer::Server_RespGVGBattleReportShelf(MSG_RESP_GVG_REPORT* message) {
    // In spite of its name, the method called here receives the answer to a request.
    GVGBattleReportFrame::m_pThis->RequestTempReport(*message);
}
void GVGPlayer::Server_RespGVGBattleReportGuild(MSG_RESP_GVG_GUILDREPORT* message) {
    GVGBattleReportFrame::m_pThis->RequestGuildBattleReport(*message);
}

// ---- alliances that have signed up, and the holders of a plot

void GVGPlayer::Server_RespGVGRegistrationInformation(MSG_RESP_GVG_GUILD_APPLY_INFO* message) {
    if (message->result) return;
    // The first page starts the list afresh and later ones are appended, so the pages have to come
    // in order. The frame is refreshed only after the last.
    if (message->page == 1) m_applied.clear();
    for (GVGApplyMember member : message->members()) m_applied.push_back(member);
    if (message->page == message->pages) GVGInfoPopFrame::m_pThis->Refresh();
}

void GVGPlayer::Server_RespGVGLotDefendInfo(MSG_RESP_GVG_LOT_DEFEND_INFO* message) {
    constexpr i32 PageSize = 6;
    const bool isRefused = message->result;
    if (message->isForLegion && !isRefused) GVGLegionFrame::m_pThis->RespGVGLotDefendInfo(*message);
    if (message->isForLegion) return;
    m_lookLines.clear();  // the plot may have been lost meanwhile
    // Rounds up to whole pages: 13 lines give (13 + 5) / 6 = 3 pages, 12 give 2 and none give 0. A
    // refusal also leaves 0 pages and an empty list.
    m_lookPages = isRefused ? 0 : (message->total + PageSize - 1) / PageSize;
    m_lookPage = isRefused ? 0 : message->page;
    if (!isRefused)
        for (MsgGVGLotDefendLine line : message->lines()) m_lookLines.push_back(line);
    GVGLookFrame::m_pThis->Refresh(false);
}

// ---- the battlefield

void GVGPlayer::Server_RespGVGSceneSet(MSG_RESP_GVG_SCENE_SET* message) {
    if (message->result) return;
    m_sceneCounts = message->alliances;
    // The camps in the message count only if this flag is set; otherwise the known numbers stay.
    if (message->hasCamps == 1) war()->SyncThornsSeasonInfoCampNum(message->camps);
    war()->SetScene(message->scene);
    if (message->user == GetUserId()) ShowMsg(133233);
    RefreshWarScenes();
}

void GVGPlayer::Server_RespGVGQueryScene(MSG_RESP_QUERY_SCENE_GUILD_NUM* message) {
    // Brings the same numbers as the answer to a choice of scene, but leaves the chosen scene as
    // it is.
    m_sceneCounts = message->alliances;
    if (message->hasCamps == 1) war()->SyncThornsSeasonInfoCampNum(message->camps);
    RefreshWarScenes();
}
