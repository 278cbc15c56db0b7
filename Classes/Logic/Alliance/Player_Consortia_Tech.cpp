// The technology of the player's alliance, and the tasks that pay for it.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_GuildTechnology.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Tools/Percent.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaServices.h"
#include "Classes/UI/Alliance/ConsortiaNewTaskFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"

RESP(2384, ConsortiaTechInfo, Player_Consortia);
RESP(2386, ConsortiaGetTaskReward, Player_Consortia);
RESP(2385, ConsortiaDoTask, Player_Consortia);
RESP(2387, ConsortiaTaskRefresh, Player_Consortia);
RESP(2383, ConsortiaTechSkillUpgrade, Player_Consortia);

// Each resource type reads its own field of ConsortiaTechInfo. The field is a template argument,
// so the lambda captures nothing. It looks the record up at every call and so follows what the
// answers below write into it.
template <auto Points>
static constexpr PlayerResource technology(u16 type) {
    return {.type = type,
            .held = [] { return i64(GetMainPlayer()->GetConsortiaMySelf()->tech.*Points); },
            .full = PlayerResource::Other,
            .room = PlayerResource::Other,
            .pay = PlayerResource::Other};
}
static const PlayerResources s_resources({technology<&ConsortiaTechInfo::points>(163),
                                          technology<&ConsortiaTechInfo::personPoints>(164)});

constexpr u32 NoEffects = 5;  // a value of the message's state
// Any other kind is looked up among the alliance's shared skills.
constexpr int OwnSkills = 0;

// Starts zeroed, so its owner is 0 until an answer fills it. CalcConsortiaTechSkillEffect turns
// user 0 away before it compares owners, so the empty record is never matched.
static MSG_RESP_TECHNOLOGY_INFO s_enemy{};  // the technology of the last opponent's alliance

static ConsortiaTechInfo& tech() { return GetMainPlayer()->GetConsortiaMySelf()->tech; }

// Serves the player's own record and the opponent's message alike, since both name their lists and
// counts the same. Null means that the skill isn't listed.
template <class Info>
static const ConsortiaSkillInfo* find(const Info& info, int kind, int skill) {
    const auto& skills = kind == OwnSkills ? info.personSkills : info.skills;
    const size_t count = kind == OwnSkills ? info.personSkillCount : info.skillCount;
    // The count is a field of its own beside the array, so the smaller of the two ends the search
    // and no entry past the array is read.
    for (size_t i = 0; i < std::min(count, skills.size()); ++i)
        if (skills[i].id == skill) return &skills[i];
    return nullptr;
}

// The pointer leads into the player's own record and not to a copy: the answer to an upgrade
// writes the new level through it. It is null outside an alliance.
const ConsortiaSkillInfo* Player_Consortia::GetConsortiaTechSkillInfo(int kind, int skill) {
    return IsInAlliance() ? find(tech(), kind, skill) : nullptr;
}

static double effectOf(int kind, u8 skill, u16 level) {
    if (kind == OwnSkills) {
        const T_ConsortiaTechPersonSkill* row = StaticDB::GetConsortiaTechPersonSkill(skill);
        if (!row) return 0;
        const double effect = row->_calcSkillEffect(level, 0);
        // Only a share is scaled here: 5000 becomes 0.5, while 5000 of another skill stays as it
        // is. The effect is held as a double so that the division keeps its fraction.
        return row->IsShare() ? effect / 10000 : effect;
    }
    const T_ConsortiaTechSkill* row = StaticDB::GetConsortiaTechSkill(skill);
    // A shared skill counts with its first effect only. An unknown skill, or one without effects,
    // gives 0.
    return row && !row->effects.empty() ? T_ConsortiaTechSkill::CalcEffect(row->effects[0], level) : 0;
}

// The state is that of the player's own alliance, and it switches off the opponent's effects as
// well. A user who is neither the player nor the last opponent gets 0.
double Player_Consortia::CalcConsortiaTechSkillEffect(i64 user, int kind, int skill) {
    if (!user || tech().state == NoEffects) return 0;
    const ConsortiaSkillInfo* info = user == GetUserId()     ? GetConsortiaTechSkillInfo(kind, skill)
                                     : user == s_enemy.owner ? find(s_enemy, kind, skill)
                                                             : nullptr;
    // The effect is handed out as a hundredth of the table's value: 250 becomes 2.5.
    return info ? effectOf(kind, u8(skill), info->level) / 100 : 0;
}

// Unlike the effect above, this is known for the player's own alliance only, and only for shared
// skills. The table chooses which of the skill's bonuses is read at its present level.
u16 Player_Consortia::GetConsortiaTechSkillBonu(int skill, size_t table) {
    constexpr int SharedSkills = 1;
    const ConsortiaSkillInfo* info =
        tech().state == NoEffects ? nullptr : GetConsortiaTechSkillInfo(SharedSkills, skill);
    const T_ConsortiaTechSkill* row = StaticDB::GetConsortiaTechSkill(u8(skill));
    return info && row ? row->GetBonus(table, info->level) : 0;
}

int Player_Consortia::GetBossRewardBonus(const TypeResInfoBig& reward) {
    constexpr int AlliancePoints = 14, Contribution = 1;
    return reward.kind == AlliancePoints ? PercentOf(reward.amount, GetConsortiaTechSkillBonu(Contribution, 0)) : 0;
}

void Player_Consortia::Server_RespConsortiaTechInfo(MSG_RESP_TECHNOLOGY_INFO* message) {
    // The record is copied whole, so it outlives the message. An answer in which the asker is also
    // the owner is not kept here.
    if (message->owner != message->asker) s_enemy = *message;
}

void Player_Consortia::Server_RespConsortiaGetTaskReward(MSG_RESP_TECHNOLOGY_REWARD* message) {
    ToastFor(message->result, {{1, 116811}, {2, 115014}, {3, 167016}, {4, 165028}});
    // A refusal ends here with its toast, and the record and its listeners stay untouched.
    if (message->result) return;
    tech().boxTaken = message->boxTaken;
    tech().taskPoints = message->taskPoints;
    const auto rewards = message->rewards();
    if (!rewards.empty()) GainRewardPopFrame::m_pThis->Show(AllOf(rewards));
    // Sent last, so that listeners find the new points and boxes in the record.
    NC::Notify(AllianceChanged);
}

void Player_Consortia::Server_RespConsortiaDoTask(MSG_RESP_TECHNOLOGY_TASK* message) {
    constexpr int Equipment = 4;
    ToastFor(message->result,
             {{0, 116814}, {1, 116811}, {3, 116759}, {4, 116810}, {5, 165028}, {6, 165028}, {7, 116812}});
    if (!message->result) {
        ConsortiaTechInfo& own = tech();
        own.taskCounter = message->taskCounter;
        own.tasksToday = message->tasksToday;
        own.personPoints = message->personPoints;
        own.points = message->points;
        own.taskPoints = message->taskPoints;
        own.value552 = message->value552;
        own.tasks = message->tasks;
        // A task of this kind is paid with a piece of equipment. The answer names the piece, which
        // leaves the bag only once the server has accepted the task.
        if (message->kind == Equipment) my<Player_Equipment>()->GiveAway(int(message->equipment));
    }
    // The screen hears of refusals too, and after the record is written, so on success it can read
    // the new tasks.
    if (auto* screen = ConsortiaNewTaskFrame::m_pThis.Shown()) screen->OnTaskAnswered(!message->result);
}

void Player_Consortia::Server_RespConsortiaTaskRefresh(MSG_RESP_TECHNOLOGY_REFRESH_TASK* message) {
    ToastFor(int(message->result), {{0, 1923}, {1, 116811}, {2, Phrase::TooLittle}, {3, 116812}});
    if (message->result) return;
    tech().tasks = message->tasks;
    NC::Notify(AllianceChanged);
}

void Player_Consortia::Server_RespConsortiaTechSkillUpgrade(MSG_RESP_UPGRADE_TECHNOLOGY_SKILL* message) {
    enum { Personal = 0, Shared = 1 };
    ToastFor(message->result, {{1, 115061}, {2, Phrase::TooLittle}, {3, 165028}, {4, 40078}, {5, 116811}});
    if (message->result) return;
    ConsortiaTechInfo& own = tech();
    own.personPoints = message->personPoints;
    own.points = message->points;
    own.published = message->published;
    // Kinds above 1 have no level in the two skill lists. Their points are taken over already, so
    // only the listeners remain to be told.
    if (message->kind > Shared) return NC::Notify(AllianceChanged);
    // The getter gives out const pointers for its readers, but the record behind it is not const,
    // so writing is allowed. If the skill isn't listed, the points still change and the listeners
    // are still told.
    if (auto* info = const_cast<ConsortiaSkillInfo*>(GetConsortiaTechSkillInfo(message->kind, message->skill))) {
        info->level = message->level;
        info->value = message->value;
    }
    NC::Notify(AllianceChanged);
    if (message->kind == Shared) NC::Notify(AllianceSkillDonated);
}
