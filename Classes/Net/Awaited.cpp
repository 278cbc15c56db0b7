#include "Classes/Net/Awaited.h"

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/Message.h"
#include "Classes/Stage.h"
#include "engine/Director.h"

namespace {

// Milliseconds. Some requests are refused without a word: then the server is asked for a sign of life, which frees the
// button. Until it comes, the line may be silent, and the request wait to be sent again.
constexpr double LongestAnswer = 3'000;
// Nothing answers locked heroes, who comes along to a battle, what a hero lacks, which building is to be attacked and
// whether his city may be copied, nor notices that he has read, nor the question for new talk when there is none; the
// carnival's dishes are added, soldiers queued and taken back as fast as he taps; what is done in a battle belongs to
// its frame; each event answers for its page with a message of its own.
constexpr u32 Hammered[] = {1086, 4207, 1956, 4427, 1983, 1068, 1104, 6619, 1403, 1405, 4603, 4610, 6053};
// Operations share a request, and each is answered by its feature's own message; a line-up only when there is one (0).
constexpr u32 Operation = 1072;
constexpr std::pair<u32, u32> AnswersToOperations[] = {
    {3, 3672},  {4, 2169},  {5, 4381},  {6, 4382},  {8, 4374},  {11, 3365}, {12, 3366}, {14, 3940}, {15, 3943},
    {16, 3946}, {17, 3945}, {18, 3950}, {19, 3565}, {20, 3953}, {24, 2383}, {25, 2385}, {26, 2386}, {27, 2387},
    {28, 3435}, {31, 3373}, {32, 3372}, {33, 3374}, {34, 3367}, {35, 3367}, {36, 3954}, {38, 3958}, {39, 3960},
    {40, 3961}, {42, 3438}, {45, 4234}, {47, 4245}, {48, 4248}, {49, 4249}, {53, 2355}, {54, 4252}, {55, 3382},
    {56, 6636}, {58, 6642}, {60, 6649}, {61, 6648}, {62, 0},    {63, 1507},
};

// Of the arms race, of the journey, of free relics, of the holy fire's reports, of what costs diamonds; and all members
// hear as news what is done in the alliance's city.
constexpr std::pair<u32, u32> OtherAnswers[] = {{6621, 6593}, {1083, 3956}, {6330, 2536}, {4331, 2440}, {6526, 1006},
                                                {3505, 2257}, {3533, 2257}, {3542, 2257}, {3544, 2257}, {3560, 2257}};

u32 answerIn(const auto& answers, u32 request, u32 usual) {
    const auto* found = std::ranges::find(answers, request, &std::pair<u32, u32>::first);
    return found == std::end(answers) ? usual : found->second;
}

// Most answers have the number after their request's.
u32 answerTo(const MsgHead& message) {
    if (message.id != Operation) return answerIn(OtherAnswers, message.id, message.id + 1);
    u32 operation;
    std::memcpy(&operation, reinterpret_cast<const char*>(&message) + 16, sizeof operation);
    return answerIn(AnswersToOperations, operation, Operation + 1);
}

u32 sequenceOf(const MsgHead& message) {
    u32 sequence;
    std::memcpy(&sequence, &message + 1, sizeof sequence);
    return sequence;
}
std::string_view contentOf(const MsgHead& message) {  // all that follows
    constexpr int Start = 8;
    return {reinterpret_cast<const char*>(&message) + Start, size_t(message.length - Start)};
}

struct Wait {
    const void* button;  // null: it has left the screen
    u32 request, answer, sequence;
    std::string content;
    engine::TimeStamp frame, since;

    double age() const { return now() - since; }
    // What has a number of its own is mostly told in the feature's hundred.
    bool isEndedBy(u32 message) const { return message == answer || message / 100 == request / 100; }
    static engine::TimeStamp now() { return engine::Director::instance()->now(); }
};
std::vector<Wait> s_waits;

const EachSecond s_ask([](float) {
    constexpr double LongestSign = 2'000;
    double oldest = 0;
    for (const Wait& wait : s_waits) oldest = std::max(oldest, wait.age());
    if (oldest > LongestAnswer) Stage::m_pThis->CheckAlive();
    if (oldest > LongestAnswer + LongestSign) ShowMsg(Awaited::StillWaits);
});

}  // namespace

bool Awaited::IsBy(const void* button) { return button && std::ranges::count(s_waits, button, &Wait::button) > 0; }

void Awaited::Forget(const void* button) {
    for (Wait& wait : s_waits)
        if (wait.button == button) wait.button = nullptr;
}

// In one frame, by one click, several of a kind may be wanted.
bool Awaited::IsRepeated(const MsgHead& message) {
    return s_clicked && std::ranges::any_of(s_waits, [&](const Wait& wait) {
               return wait.request == message.id && wait.content == contentOf(message) && wait.frame != TimeNow;
           });
}

void Awaited::Sent(const MsgHead& message) {
    const u32 answer = answerTo(message);
    if (!s_clicked || !answer || std::ranges::count(Hammered, message.id)) return;
    s_waits.push_back(
        {s_clicked, message.id, answer, sequenceOf(message), std::string(contentOf(message)), TimeNow, Wait::now()});
}

void Awaited::Arrived(u32 answer) {
    constexpr u32 Alive = 1004;  // whatever was asked for before is done
    std::erase_if(s_waits, [=](const Wait& wait) {
        return wait.isEndedBy(answer) || (answer == Alive && wait.age() > LongestAnswer);
    });
}

void Awaited::Resume(u32 received) {
    std::erase_if(s_waits, [=](const Wait& wait) { return wait.sequence <= received; });
    for (Wait& wait : s_waits) wait.since = Wait::now();
}

void Awaited::Clear() { s_waits.clear(); }
