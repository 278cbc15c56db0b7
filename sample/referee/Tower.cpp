// Battles of the newer tower defence, fought once more from what the player did.
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "sample/referee/Battles.h"

using Batch = MSG_REQUEST_TOWER_BATTLE;
using Operation = Batch::towerOperation;

namespace {

// Notes what the battle brings, and draws the number of each frame as the client does.
class Clerk : public EndlessTowerListener {
  public:
    // A u16 wraps at 65536, so this is a checksum and no plain total. replayTower sets it to zero
    // before a batch and compares it with the batch's randomSum afterwards.
    void SendFPS() override { sum = u16(sum + EndlessTowerProcessor::Instance()->GetRandCheck(0)); }
    void UpdateAward(const std::vector<KqTowerAwardInfo>& awards, Kq_Point_) override {
        // Awards of the same kind and id add up over the whole battle; a pair seen for the first
        // time starts from 0.
        for (const KqTowerAwardInfo& award : awards) found[{award.kind, award.id}] += int(award.count);
    }
    // A later output replaces the earlier one, so endTower tells the journey as it stood at the
    // last of them.
    void UpdateOutput(const EndlessOutput& output) override { left = output; }
    void UpdateReport(const KqTowerAwardInfo& report) override {
        // Packs a card into one number: the parameter in the top byte, the low 8 bits of the count
        // below it, the id in the lower 16 bits. Parameter 1, count 2 and id 5 give 0x01020005. An
        // id must fit into its 16 bits, or it would run into the count.
        if (report.kind == KqTowerAwardInfo::Report_Card)
            cards.append(u32(report.parameter) << 24 | (report.count & 255) << 16 | report.id);
        // Ids count from 1 and the array from 0, so id 0 has no place and is skipped. A second
        // report for a place overwrites the first. If id 3 comes first, the two places before it
        // read as null.
        if (report.kind == KqTowerAwardInfo::Report_Rune && report.id) runes[report.id - 1] = report.count;
    }
    std::map<std::pair<int, int>, int> found;
    std::optional<EndlessOutput> left;  // by a stage of the journey
    Json::Value cards{Json::arrayValue}, runes{Json::arrayValue};
    u16 sum = 0;
};

// Lives as long as the process. Between batches just sum is set back, so awards, cards and runes
// pile up until endTower reads them.
Clerk s_clerk;
bool s_agrees = true;
EndlessTowerProcessor& battle() { return *EndlessTowerProcessor::Instance(); }

// Turns one operation of the player into the matching call on the battle. The mask matters: flags
// also carries LastOfFrame, which replayTower reads. A kind without a case here changes nothing.
void apply(const Operation& operation) {
    switch (operation.flags & Operation::Kind) {
        case Operation::AwardBox:
            return battle().UpdateAwardBox();
        case Operation::LordCard:
            // The card was picked after a certain number of refreshes, so the offer must be
            // brought there first. With second at 3 and one refresh done so far, this refreshes
            // twice and then takes the card. A refused refresh ends the loop, which would
            // otherwise never stop.
            while (battle().GetRefreshCount() < operation.second && battle().RefreshLordItem()) {
            }
            battle().GetLordItem(operation.first);
            return;
        case Operation::Challenge:
            battle().Challenge(operation.first);
            return;
        case Operation::Rune:
            battle().RequestWearRune(operation.first, operation.second, operation.third);
            return;
        case Operation::Spell:
            return battle().CastMagic(nullptr, operation.first);
        default:
            return;
    }
}

template <class Record>
Record recordOf(const Json::Value& hex) {
    const std::string data = referee::bytesOf(hex.asString());
    alignas(4) Record record{};
    // Data that is too short leaves the rest of the record at zero, and data that is too long is
    // cut off. Record must be a type that may be copied byte by byte.
    std::memcpy(&record, data.data(), std::min(data.size(), sizeof record));
    return record;
}

Json::Value listOf(const auto& numbers) {
    Json::Value list(Json::arrayValue);
    for (const auto number : numbers) list.append(number);
    return list;
}

// As the next stage begins.
Json::Value journeyOf(const EndlessOutput& output) {
    Json::Value left;
    left["score"] = output.score;
    // Cards and runes come from the reports that the clerk has gathered, the other values from the
    // output itself.
    left["cards"] = s_clerk.cards;
    left["runes"] = s_clerk.runes;
    left["heroRunes"] = listOf(output.heroRunes);
    left["spellCDs"] = listOf(output.spellCDs);
    left["challengeUses"] = listOf(output.challengeUses);
    left["challengeCDs"] = listOf(output.challengeCDs);
    left["lordRefreshes"] = output.lordRefreshes;
    left["lordExp"] = output.lordExp;
    left["lordLevel"] = output.lordLevel;
    left["awardBoxes"] = output.awardBoxes;
    left["wavesStarted"] = output.wavesStarted;
    return left;
}

}  // namespace

void referee::beginTower(const Json::Value& line) {
    alignas(4) const auto lineUp = recordOf<MSG_RESP_GCS_BATTLE_DATA>(line["tower"]);
    alignas(4) const auto journey = recordOf<MSG_RESP_GCS_BATTLE_DATA_EX>(line["journey"]);
    // The clerk and the seed are in place before Prepare, so anything it reported or drew would
    // already reach the one and follow the other.
    battle().SetInterface(&s_clerk);
    battle().SetRandomSeed(line["seed"].asUInt());
    // A line without a journey must pass null: the record exists in either case, and its zeros
    // would look like a journey that stands at nothing.
    EndlessTowerInterface::Prepare(battle(), lineUp, line["group"].asInt(),
                                   line.isMember("journey") ? &journey : nullptr);
}

void referee::buySpells(int spell, int count) { battle().RequestBuyProp(u8(spell), u16(count)); }

void referee::replayTower(const std::string& bytes) {
    // Within a frame the operations come first and Run after them. If frames 0 and 2 are marked
    // and the first of three operations is the last of its frame, frame 0 applies one, frame 1
    // none and frame 2 the other two.
    alignas(4) Batch batch{};
    std::memcpy(&batch, bytes.data(), std::min(bytes.size(), sizeof batch));
    s_clerk.sum = 0;
    int next = 0;
    // The counts come from the message, so Room keeps next inside the array of operations, and
    // MostFrames limits the loop over the frames.
    const int count = std::min<int>(batch.count, Batch::Room);
    for (int frame = 0; frame < std::min<int>(batch.frameCount, Batch::MostFrames); ++frame) {
        // One bit for each frame, 32 to a word: frame 37 is bit 5 of word 1.
        bool acts = batch.framesWithOperations[size_t(frame) / 32] >> frame % 32 & 1;
        while (acts && next < count) {
            apply(batch.operations[size_t(next)]);
            acts = !(batch.operations[size_t(next++)].flags & Operation::LastOfFrame);
        }
        battle().Run();
    }
    while (next < count) apply(batch.operations[size_t(next++)]);  // since the last frame
    // One batch that differs makes the whole battle disagree; a later match can't mend it.
    s_agrees &= s_clerk.sum == batch.randomSum;
}

Json::Value referee::endTower(bool gaveUp) {
    Json::Value verdict;
    // Read before the Run below, so a battle given up before its first frame still counts as not
    // begun.
    verdict["begun"] = battle().GetCurrFPS() > 0;
    if (gaveUp) {
        battle().CheckBattleEnd(true);
        battle().Run();  // it tells what it was worth
    }
    verdict["winner"] = battle().GetWinner();
    verdict["monsters"] = battle().monsters.GetNumber();
    verdict["agrees"] = s_agrees;
    for (const auto& [what, amount] : s_clerk.found) {
        Json::Value award;
        // An award becomes a list of kind, id and amount: 30 of kind 2 and id 7 is [2, 7, 30].
        // Without awards, the verdict has no such member at all.
        for (int value : {what.first, what.second, amount}) award.append(value);
        verdict["awards"].append(award);
    }
    if (s_clerk.left) verdict["journey"] = journeyOf(*s_clerk.left);
    return verdict;
}
