// Battles of the newer tower defence, fought once more from what the player did.
#include "Classes/Logic/Endless/EndlessTowerInterface.h"
#include "sample/referee/Battles.h"

using Batch = MSG_REQUEST_TOWER_BATTLE;
using Operation = Batch::towerOperation;

namespace {

// Notes what the battle brings, and draws the number of each frame as the client does.
class Clerk : public EndlessTowerListener {
  public:
    void SendFPS() override { sum = u16(sum + EndlessTowerProcessor::Instance()->GetRandCheck(0)); }
    void UpdateAward(const std::vector<KqTowerAwardInfo>& awards, Kq_Point_) override {
        for (const KqTowerAwardInfo& award : awards) found[{award.kind, award.id}] += int(award.count);
    }
    std::map<std::pair<int, int>, int> found;
    u16 sum = 0;
};

Clerk s_clerk;
bool s_agrees = true;
EndlessTowerProcessor& battle() { return *EndlessTowerProcessor::Instance(); }

void apply(const Operation& operation) {
    switch (operation.flags & Operation::Kind) {
        case Operation::AwardBox:
            return battle().UpdateAwardBox();
        case Operation::LordCard:
            while (battle().GetRefreshCount() < operation.second && battle().RefreshLordItem()) {
            }
            battle().GetLordItem(operation.first);
            return;
        case Operation::Challenge:
            battle().Challenge(operation.first);
            return;
        default:
            return;
    }
}

}  // namespace

void referee::beginTower(const Json::Value& line) {
    const std::string data = bytesOf(line["tower"].asString());
    alignas(4) MSG_RESP_GCS_BATTLE_DATA lineUp{};
    std::memcpy(&lineUp, data.data(), std::min(data.size(), sizeof lineUp));
    battle().SetInterface(&s_clerk);
    battle().SetRandomSeed(line["seed"].asUInt());
    EndlessTowerInterface::Prepare(battle(), lineUp, line["group"].asInt(), nullptr);
}

void referee::replayTower(const std::string& bytes) {
    alignas(4) Batch batch{};
    std::memcpy(&batch, bytes.data(), std::min(bytes.size(), sizeof batch));
    s_clerk.sum = 0;
    int next = 0;
    const int count = std::min<int>(batch.count, Batch::Room);
    for (int frame = 0; frame < std::min<int>(batch.frameCount, Batch::MostFrames); ++frame) {
        bool acts = batch.framesWithOperations[size_t(frame) / 32] >> frame % 32 & 1;
        while (acts && next < count) {
            apply(batch.operations[size_t(next)]);
            acts = !(batch.operations[size_t(next++)].flags & Operation::LastOfFrame);
        }
        battle().Run();
    }
    while (next < count) apply(batch.operations[size_t(next++)]);  // since the last frame
    s_agrees &= s_clerk.sum == batch.randomSum;
}

Json::Value referee::endTower(bool gaveUp) {
    if (gaveUp) battle().CheckBattleEnd(true);
    Json::Value verdict;
    verdict["winner"] = battle().GetWinner();
    verdict["monsters"] = battle().monsters.GetNumber();
    verdict["agrees"] = s_agrees;
    for (const auto& [what, amount] : s_clerk.found) {
        Json::Value award;
        for (int value : {what.first, what.second, amount}) award.append(value);
        verdict["awards"].append(award);
    }
    return verdict;
}
