// Attacks on cities and dungeons, fought once more from what the player did.
#include <unistd.h>

#include <filesystem>

#include "Classes/AppDelegate.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/CardBattle/SweepBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Ramparts/TowerDefenceInterface.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Campaign/RedChallengeFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSelectHeroFrame.h"
#include "battle/BattleMode.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "localdata/UserLocalData.h"
#include "map/INode.h"
#include "sample/referee/Battles.h"
#include "sample/referee/Summary.h"

// Fights a battle again without a display and gathers what came of it as JSON. The first call of
// clerk() starts the game and sets one listener for each kind of battle; all of them write into
// the clerk's one record of losses. Server messages, chosen heroes and layouts prepare the battle,
// then recorded operations are applied at their frames while the battle runs, or an attack is made
// up on the spot. The game's state decides which processor is meant, so it must be set before
// anything asks for the battle. Reports can be taken on the way; the final one ends a battle that
// is still going on.
static bool isTowerDefence() { return GameLogic::m_pThis->GetState() == State_TowerDefence; }
static bool isOfCards() { return GameLogic::m_pThis->GetState() == State_CardBattle; }
static SceneBattleProcessor* battle() {
    if (isOfCards()) return SweepBattleProcessor::Instance();
    return isTowerDefence() ? TowerDefenceProcessor::Instance() : SceneBattleProcessor::Instance();
}
// Has to choose by the same states as battle(): replay() sends through the one and then reads the
// record of the other.
static SceneBattleInterface* bridge() {
    if (isOfCards()) return SweepBattleInterface::s_other;
    return isTowerDefence() ? TowerDefenceInterface::s_other : SceneBattleInterface::s_other;
}

// Nobody and nothing defends any more.
static bool isTaken(SceneBattleProcessor& battle) {
    return !battle.GetBuildingNum(Camp_Defender, true) && !battle.GameObjectNum(Camp_Defender);
}

std::string referee::deedsOf(const BattleTotal& total) {
    // The text is the struct's own memory, so whoever reads it needs the same layout.
    const MSG_REQUEST_BATTLE_STATIC message = total.GetTotalMsg(0);
    return hexOf({reinterpret_cast<const char*>(&message), sizeof message});
}

namespace {

// Notes the losses. When the battle is over is the client's business, unless it decides itself.
class Clerk : public SceneBattleInterface {
  public:
    void BattleLosingSoldier(bool isUsers, u16 soldier, u16 barracks) override {
        constexpr u16 NoBarracks = 65535;
        // A missing entry is null and counts as 0, so the first loss writes 1. The key is a
        // string, which makes this an object by kind and not an array with gaps.
        Json::Value& count = losses[isUsers ? "soldiers" : "beatenSoldiers"][std::to_string(soldier)];
        count = count.asInt() + 1;
        // Only the user's own soldiers who came from a barracks go on to the garrison list, as
        // pairs: soldier 3 of barracks 12 adds [12, 3], besides the count under "3".
        if (!isUsers || barracks == NoBarracks) return;
        Json::Value& guard = losses["garrison"].append(Json::arrayValue);
        guard.append(barracks);
        guard.append(soldier);
    }
    void BattleLosingHero(bool isUsers, u16 hero) override { losses[isUsers ? "heroes" : "beatenHeroes"].append(hero); }
    void BattleLosingBuilding(bool, int building, int, i8) override { losses["buildings"].append(building); }
    void BattleTotalStatic(const BattleTotal& total) override { losses["deeds"] = referee::deedsOf(total); }
    void MonsterSoldierDead(int) override {}
    void MonsterHeroDead(int) override {}
    void SetDamageStar(u8, u8) override {}
    bool IsBattleVideo() override { return false; }
    bool IsBattleVideoEnd() override { return isStorm; }  // all of it is written at the end
    void CheckFinishAttack() override {}
    void FinishAttack() override {}
    void RequestFinishBattle() override {}
    // Everything is read from the battle before the base class handles its end. A line moved below
    // that call would depend on what it leaves of the battle.
    void EndBattle(SceneBattleProcessor& ended) override {
        losses["won"] = isTaken(ended);
        // Asks for buildings only, while "won" asks for defending troops as well. With no building
        // left but one soldier alive, both are false.
        losses["stands"] = ended.GetBuildingNum(Camp_Defender, true) > 0;
        losses["left"] = ended.GameObjectNum(Camp_Attacker);
        losses["frames"] = ended.GetCurrFPS();
        losses["summary"] = referee::summaryOf(ended.record);
        noteLoot();
        noteReports();
        SceneBattleInterface::EndBattle(ended);
    }
    void noteLoot() {
        for (const auto* robbed :
             {&SceneBattleProcessor::Instance()->GetRobMoney(), &SceneBattleProcessor::Instance()->GetRobCrystal()})
            for (const auto& [building, amount] : *robbed) losses["robbed"][std::to_string(building)] = amount;
    }
    // As the client tells the server of a boss, while the battle knows him
    void noteReports() {
        // Listens only while the boss is reported: the empty function below takes the ear away
        // again, or later messages would be noted as reports too.
        NetMessage::Instance()->OnUnsent([this](const MsgHead& message) {
            // The length counts from the head on, so the body behind it is included.
            losses["reports"].append(referee::hexOf({reinterpret_cast<const char*>(&message), message.length}));
        });
        ReportBoss(GameLogic::m_pThis->GetState());
        NetMessage::Instance()->OnUnsent({});
    }
    // One record for all the listeners. Counts and lists grow as long as the process lives; only
    // the garrison is taken out in between, by assault().
    Json::Value losses;
    bool isStorm = false;
};

}  // namespace

static Clerk& clerk();

// Likewise where heroes stand at their sites.
class Watchman : public TowerDefenceInterface {
  public:
    void BattleTotalStatic(const BattleTotal& total) override;
    void FinishAttack() override {}
    void EndBattle(SceneBattleProcessor& ended) override;
};

// And where cards are played. Spells are cast at once: the client has told when they were.
class Umpire : public SweepBattleInterface {
  public:
    void FinishAttack() override {}
    void CreateMagic(u16 spell, u8 level, const Kq_Hero_Position& position) override;
    void EndBattle(SceneBattleProcessor& ended) override;
};

// The whole game, but for its display and its connection.
static Clerk& clerk() {
    // Runs once, at the first call. That is why hear(), choose(), defend() and layOut() call
    // clerk() first and ignore what it returns: without it there is no game to touch.
    static Clerk* listening = [] {
        engine::Director::instance()->setSurface({1280, 720}, false);
        // The listeners are set before the launch, so the game finds them from its first step.
        SceneBattleInterface::s_other = new Clerk;
        TowerDefenceInterface::s_other = new Watchman;
        SweepBattleInterface::s_other = new Umpire;
        (new AppDelegate)->applicationDidFinishLaunching();
        g_bFileUtilsInit = true;
        // All three, because the state that decides between them comes later. Summaries and the
        // comparison of random sums read these records.
        for (SceneBattleProcessor* one : std::initializer_list<SceneBattleProcessor*>{
                 SceneBattleProcessor::Instance(), SweepBattleProcessor::Instance(), TowerDefenceProcessor::Instance()})
            one->record.SetWriteable(true);
        // Right only as long as the launch leaves the Clerk from above in its place.
        return static_cast<Clerk*>(SceneBattleInterface::s_other);
    }();
    return *listening;
}

// Keeps the deeds where result() and assault() look for them, whichever kind of battle it was.
void Watchman::BattleTotalStatic(const BattleTotal& total) { clerk().BattleTotalStatic(total); }

void Watchman::EndBattle(SceneBattleProcessor& ended) {
    clerk().losses["summary"] = referee::summaryOf(ended.record);
    clerk().noteReports();
    TowerDefenceInterface::EndBattle(ended);
}

// Whoever comes for the city enters when the player's game let him in, not when he was told. Who didn't hear of them is
// told again.
static std::vector<std::string> s_coming;
// Set by letIn(), told once and cleared by assault().
static bool s_areThere = false;
static bool areMonsters(u16 message) {
    // hear() puts messages with these ids aside until a wave operation calls letIn().
    constexpr std::array Monsters{1832, 1833, 1847, 1858};
    return std::ranges::count(Monsters, message) > 0;
}

static void letIn() {
    // Must be asked before the list is emptied in the next line.
    s_areThere = !s_coming.empty();
    // The list is empty before the first handler runs, so another wave operation can't let the
    // same ones in twice.
    for (std::string& message : std::exchange(s_coming, {}))
        if (const Route::Handler run = findRoute(reinterpret_cast<const MsgHead*>(message.data())->id))
            run(message.data());
}

// They take up their posts when the city is shown, which no attack waits for. Who has none can't be sent.
static void postHeroes() {
    // A post keeps the id of its hero in "stored". If the player has no such hero, the post is
    // passed over.
    for (auto [id, building] : GetMainPlayer()->GetBuildingList())
        if (building->Is(Building_HeroPost))
            if (Hero* hero = GetMainPlayer()->GetHeroById(int(building->stored))) hero->SetSiteData(Site_Base, id);
}

// Takes any number of messages in one string, one behind the other, and runs the game's handler
// for each that has one. A user of 0 means that only messages are brought: the posts and the check
// at the end are left out.
void referee::hear(std::string messages, i64 user) {
    constexpr std::pair<u16, int> Modes[] = {
        {1046, Battle_League}, {1244, Battle_Friend}, {3109, Battle_AllianceMember}, {4460, Battle_PowerWar}};
    clerk();
    // Comes before the messages, so their handlers already find the user's id.
    if (user) GetMainPlayer()->SetUserId(user);
    std::vector<std::string> coming;
    for (MsgHead head; messages.size() >= sizeof head; messages.erase(0, head.length)) {
        std::memcpy(&head, messages.data(), sizeof head);
        // A length below the head's, such as 0, would keep the loop on the same spot, and one
        // beyond the rest would let a handler read past the end. The call ends here, before new
        // arrivals are stored.
        if (head.length < sizeof head || head.length > messages.size()) return;
        // The type is set before the message's own handler runs, which may start from it.
        for (const auto& [answer, type] : Modes)
            if (head.id == answer) g_BattleType = type;  // the client knows that since it asked
        if (areMonsters(head.id))
            coming.push_back(messages.substr(0, head.length));
        else if (const Route::Handler run = findRoute(head.id))
            run(messages.data());
    }
    // New arrivals replace those who still wait, as they are told again in full. A call that
    // brings none leaves the waiting ones alone.
    if (!coming.empty()) s_coming = std::move(coming);
    if (!user) return;
    postHeroes();
    my<Player_Battle>()->CheckBattle();  // who could be sent
}

void referee::choose(const Json::Value& heroes, int boss) {
    clerk();
    // These two bosses are fought by a single hero: the first of the list, or 0 if it is empty.
    if (boss == State_RedChallenge) return RedChallengeFrame::m_pThis->SetHero(heroes.empty() ? 0 : heroes[0].asInt());
    if (boss == State_WorldBossUndead)
        return WorldBossUnDeadSelectHeroFrame::m_pThis->SetHero(heroes.empty() ? 0 : heroes[0].asInt());
    // Any state that isn't named here ends with the common boss team.
    const auto kind = boss == State_CampBoss          ? ULD_CAMP_BOSS_HERO
                      : boss == State_EmergencyBoss   ? ULD_EMS_BOSS_HERO
                      : boss == State_TowerDefence    ? ULD_TD_HERO
                      : boss == State_WorldBossLegion ? ULD_WORLD_BOSS_HERO
                                                      : ULD_BOSS_HERO;
    // A reference, so clearing and filling change the stored team itself.
    std::vector<i32>& team = UserLocalData::s_pInstance->GetHeroIds(kind);
    team.clear();
    for (const Json::Value& hero : heroes) team.push_back(hero.asInt());
}

// The protector who comes, too, depends on them.
void referee::takeAlong(const Json::Value& heroes) {
    // The battle's own list, changed in place. Ids that the player has no hero for are left out,
    // so the army can be shorter than the request.
    std::vector<Hero*>& army = my<Player_Battle>()->GetBattleHeroes();
    army.clear();
    for (const Json::Value& id : heroes)
        if (Hero* hero = GetMainPlayer()->GetHeroById(id.asInt())) army.push_back(hero);
}

// ---- what the player did

static INode* nodeAt(Kq_Point_ at) {
    INode* node = engine::autorelease(new INode);
    node->retain();  // the battle names it until its end
    node->setPosition({float(at.x), float(at.y)});
    return node;
}

void Umpire::CreateMagic(u16 spell, u8 level, const Kq_Hero_Position& position) {
    // The cast wants the SkillID of this level, not the spell's number. A spell or level that the
    // table doesn't know casts nothing.
    if (const T_MagicLvlInfo* info = StaticDB::GetMagicLvlInfo(spell, level))
        CastMagicFromPlayer(nodeAt({position.x, position.y}), u16(info->SkillID));
}

void Umpire::EndBattle(SceneBattleProcessor& ended) {
    // With cards the processor names the winner; the count of defenders that decides elsewhere
    // isn't asked.
    clerk().losses["won"] = SweepBattleProcessor::Instance()->GetWinner() == SweepBattleProcessor::Winner_User;
    clerk().losses["frames"] = ended.GetCurrFPS();
    clerk().losses["summary"] = referee::summaryOf(ended.record);
    SweepBattleInterface::EndBattle(ended);
}

// A changed game could land its troops behind the walls. On the line between two cells another device may round
// otherwise.
static bool isAmongDefenders(int x, int y) {
    constexpr int Aside = 4;  // in map units
    constexpr std::array OthersCities{State_AttackCity, State_League, State_AllianceBattle, State_TopRace,
                                      State_PowerWar};
    BattleScene* scene = SceneManager::GetInstance()->GetBattleScene();
    if (!scene || !std::ranges::count(OthersCities, GameLogic::m_pThis->GetState())) return false;
    const auto isDefended = [scene](int atX, int atY) { return scene->GetCellValueByPosion(atX, atY, true) >= 1; };
    // All four neighbours must be defended. For a landing at (100, 50) these are (96, 50), (104,
    // 50), (100, 46) and (100, 54); if one of them is open, the place counts as the border and is
    // allowed.
    return isDefended(x - Aside, y) && isDefended(x + Aside, y) && isDefended(x, y - Aside) && isDefended(x, y + Aside);
}

static void apply(const REQUEST_BATTLE_OPERATION::Operation& operation) {
    constexpr u8 Kind = 15;
    // The low four bits are the kind, the others are marks: flags of 19 give kind 3 and leave 16
    // aside.
    const int kind = operation.flags & Kind;
    // Only this landing is dropped; the rest of its frame is still applied.
    if ((kind == Operation_Hero || kind == Operation_Soldier) && isAmongDefenders(operation.x, operation.y)) return;
    engine::Ptr<INode> caster;
    GetPuzzlePlayer()->AutoUseSTMagic(caster);  // what he has found there is cast as he begins
    switch (kind) {
        case Operation_Hero: {
            Hero* hero = BattleScreen::FighterOf(operation.id);
            if (hero && isTowerDefence()) {
                TowerDefenceInterface::s_other->ReSetTeamId(GetMainPlayer()->GetUserId());
                TowerDefenceInterface::s_other->PushPlayerHero(nodeAt({operation.x, operation.y}), hero,
                                                               operation.site);
            } else if (hero) {
                BattleScreen::SendHero(*hero, operation.x, operation.y);
            }
            return;
        }
        case Operation_Soldier:
            if (auto* soldier = GameObjectManager::m_pThis->Create<Soldier>(operation.id))
                clerk().AddAttackerSoldier(nodeAt({operation.x, operation.y}), soldier);
            return;
        case Operation_Magic:
            return clerk().CastMagicFromPlayer(nodeAt({operation.x, operation.y}), operation.id);
        // Here the id finds a spell that is already in the battle, rather than a kind to cast. If
        // there is none, or it has no node, nothing moves.
        case Operation_MoveMagic:
            if (const CBaseSoldier* spell = battle()->magic.GetMagic(u8(operation.id)); spell && spell->GetINode())
                spell->GetINode()->setPosition({float(operation.x), float(operation.y)});
            return;
        case Operation_EnergyBall:
            // In a battle of cards the same kind of operation means a played card, with its place.
            if (const Kq_Point_ at{operation.x, operation.y}; isOfCards())
                return void(SweepBattleInterface::s_other->CastPlayerCard(operation.id, operation.site, &at));
            clerk().CollectEnergyBall(operation.id);
            return;
        case Operation_HeroWave:
        case Operation_SoldierWave:
            return letIn();
        default:
            return;  // other waves come by themselves
    }
}

void referee::replay(const std::string& bytes) {
    using Batch = REQUEST_BATTLE_OPERATION;
    alignas(4) Batch batch{};
    // Shorter input leaves zeros behind it, longer input is cut, so the copy stays inside the
    // batch.
    std::memcpy(batch.bytes, bytes.data(), std::min(bytes.size(), sizeof batch.bytes));
    // The count comes with the input; more than the list has room for would read past it.
    const int count = std::min<int>(batch.count, Batch::Room);
    int next = 0;
    // Applies operations up to and including the one marked as the last of its frame. With A, B
    // (marked) and C, the first call takes A and B, the next one C.
    const auto takeFrame = [&] {
        while (next < count && !(batch.operations.list[next].flags & Batch::Operation::LastOfFrame))
            apply(batch.operations.list[next++]);
        if (next < count) apply(batch.operations.list[next++]);
    };
    if (isTowerDefence() && battle()->IsEnd()) TowerDefenceInterface::s_other->StartBattle();  // with the first batch
    if (auto* duel = SandTableMonsterBattleFrame::m_pThis.Shown(); duel && battle()->IsEnd()) duel->BeginAtOnce();
    for (int frame = 0; frame < batch.frameCount; ++frame) {
        // One bit for each frame, 32 to a word: frame 37 is bit 5 of word 1. Its operations come
        // before the frame is run, so they already count in it.
        if (batch.framesWithOperations[frame / 32 % 4] >> frame % 32 & 1) takeFrame();
        battle()->Run();
    }
    while (next < count) apply(batch.operations.list[next++]);  // of a frame that the next batch ends

    // Only the last five digits are compared: 1234567 must arrive as 34567. One batch that
    // differs, or a battle without any sums, marks the whole result, and no later batch takes the
    // mark back.
    constexpr u32 Sums = 100000;
    bridge()->SendRequestOperation(true);
    const std::vector<u32>& sums = battle()->record.frameRandoms;
    if (sums.empty() || sums.back() % Sums != batch.randomSum) clerk().losses["differs"] = true;
}

// ---- the user's own city

// As after a login: the buildings that were told stand in it.
static void moveIn() {
    struct Door {
        bool open(int&) { return isOpen = true; }
        bool isOpen = false;
    } door;
    // The game holds a pointer to this local until it calls it. The loop below doesn't leave
    // before that has happened, so the door outlives the wait.
    GameLogic::m_pThis->RegisterLoad(Load_Soldiers, {&door, &Door::open}, 1);
    while (!door.isOpen) GameLogic::m_pThis->LoadGame();
}

void referee::defend(const Json::Value& layout) {
    constexpr int Home = 7;  // its map; others look different, no more
    clerk();
    GetMainPlayer()->SetSceneSkinId(Home);
    moveIn();
    // Without a layout the city stays as its buildings were told, and the state isn't changed.
    if (layout.isNull()) return;
    BuildingLayout places;
    for (const std::string& building : layout.getMemberNames()) {
        const Json::Value& place = layout[building];
        // Each place is [x, y, heroes...]: "15": [3, 4, 101] puts building 15 at (3, 4) with hero
        // 101.
        BuildingPosInfo& entry = places[std::stoi(building)];
        // The key is set inside the call. A building that the player doesn't have gets type 0.
        const Building* original = GetMainPlayer()->GetBuilding(entry.key = std::stoi(building));
        entry.type = original ? original->baseId : 0;
        entry.x = place[0].asInt();
        entry.y = place[1].asInt();
        for (Json::ArrayIndex i = 2; i < place.size(); ++i) entry.heroIds.push_back(place[i].asInt());
    }
    UserLocalData::s_pInstance->UpdateLayout(ULD_WORLD_BOSS_ONE, 0, places);
    GameLogic::m_pThis->SetGameState(State_WorldBossActivity);
}

// A battle is over when the city has fallen, or when its own time is: nobody is left in it then.
Json::Value referee::assault() {
    Json::Value &losses = clerk().losses, seen;
    const bool isOver = battle()->IsEnd();
    // The exchange comes first, so the arrival is forgotten even when it isn't reported. After the
    // end it counts only if a building was still standing.
    seen["came"] = std::exchange(s_areThere, false) && (!isOver || losses["stands"].asBool());
    // After the end this is only 1 or 0, during the battle the number of attackers. Ask only
    // whether it is zero.
    seen["left"] = isOver ? losses["left"].asBool() : battle()->GameObjectNum(Camp_Attacker);
    seen["ms"] = battle()->GetBattleTimeMS();
    seen["fell"] = losses["buildings"];
    seen["summary"] = summaryOf(battle()->record);
    seen["deeds"] = isOver ? losses["deeds"].asString() : deedsOf(battle()->magic.total);
    // Moved out, not copied: each report holds only the garrison lost since the one before, while
    // "fell" lists all buildings so far.
    losses.removeMember("garrison", &seen["garrison"]);
    return seen;
}

// ---- an attack that nobody plays

// It must be known before the battle is.
void referee::storm() {
    constexpr u16 Videos = 2;
    // Makes result() fight the attack itself and IsBattleVideoEnd() say yes.
    clerk().isStorm = true;
    Player_Role::GetRole().battleReports = Videos;
    engine::Files* files = engine::Files::instance();
    const std::string own = files->getWritablePath() + std::to_string(getpid());  // other battles store theirs
    std::filesystem::create_directories(own + "/UP");
    files->setWritable(own);
}

// Side by side at the edge of the map, where nobody can have built.
static void attackAtOnce() {
    constexpr int Edge = 1, First = 24, Places = 12;
    int sent = 0;
    // Heroes and soldiers share one counter over rows 24 to 35: three heroes take 24 to 26, the
    // first soldier 27, and the thirteenth to come stands at 24 again.
    const auto next = [&] { return battle()->region.stage.GetMapPositionByCell(Edge, First + sent++ % Places, true); };
    battle()->Run();  // the city as it stood belongs to the video's first frame
    battle()->StartREC();
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        const Kq_Point_ at = next();
        BattleScreen::SendHero(*hero, at.x, at.y);
    }
    for (const auto& [kind, soldiers] : my<Player_Battle>()->GetBattleSoldiers())
        for (int i = 0; i < soldiers.count; ++i) {
            const Kq_Point_ at = next();
            apply({kind, at.x, at.y, Operation_Soldier, 0});
        }
    // The limit ends a fight that neither side can win; result() then closes the battle.
    for (int left = FightFrames; left && !battle()->IsEnd() && battle()->GameObjectNum(Camp_Attacker); --left)
        battle()->Run();
}

static std::string takeVideo() {
    std::string video;
    const std::string folder = engine::Files::instance()->getWritablePath();
    for (const auto& file : std::filesystem::directory_iterator(folder + "UP"))
        video = engine::Files::instance()->read(file.path()).value_or("");
    // Removes the whole folder that storm() made for this process, so a video can be taken only
    // once.
    std::filesystem::remove_all(folder);
    return video;
}

void referee::layOut(int map) {
    clerk();
    GetDungePlayer()->SetMap(map);
}

// No limit of frames here: the battle has to come to its own end.
void referee::run() {
    while (!battle()->IsEnd()) battle()->Run();
}

Json::Value referee::advance(int frame) {
    // The frame is a number in the battle, not an amount: at 250, a call with 300 runs 50 frames,
    // and one with 200 runs none but still reports.
    while (battle()->GetCurrFPS() < frame && !isTaken(*battle())) {
        GetDungePlayer()->CreateHeroWithFps(battle()->GetCurrFPS());
        battle()->Run();
    }
    Json::Value course;
    course["frame"] = battle()->GetCurrFPS();
    course["won"] = isTaken(*battle());
    course["summary"] = summaryOf(battle()->record);
    // Set even if nobody lives, so the reader finds an empty object and not null. The fallen are
    // missing from it rather than listed with 0.
    course["fighters"] = Json::objectValue;
    for (const CBaseObject* hero : battle()->GetAttackHeroList())
        if (hero->GetCurrHP() > 0) course["fighters"][std::to_string(hero->key)] = hero->GetCurrHP();
    return course;
}

Json::Value referee::result() {
    Json::Value& losses = clerk().losses;
    if (clerk().isStorm) attackAtOnce();
    // A player may leave early. Telling the listener of the end by hand fills in the losses that
    // are otherwise noted when a battle ends.
    if (!battle()->IsEnd()) battle()->listener->EndBattle(*battle());
    // Only after the end, since the video is written then.
    if (clerk().isStorm) losses["video"] = hexOf(takeVideo());
    // No mark reads as false, so a battle without replayed batches agrees as well.
    losses["agrees"] = !losses["differs"].asBool();
    return losses;
}
