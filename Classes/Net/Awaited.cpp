#include "Classes/Net/Awaited.h"

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/Message.h"
#include "Classes/Stage.h"
#include "engine/Director.h"

namespace {

// Milliseconds. The server refuses some requests without a word. Then it is asked for a sign of life, which frees the
// button. Until that comes, the line may be silent, and the request wait to be sent again.
constexpr double LongestAnswer = 3'000;
// Requests that may be repeated at once. Some have no answer: locked heroes, companions for a battle, what a hero
// lacks, the building to attack, copying a city, read notices, new chat lines when there are none, the guide's
// progress. Orders in a battle belong to its frame, and each event's page has an answer of its own. Who asks for
// rankings and reports, or saves line-ups, counts the answers, so that each request must be sent.
constexpr u32 Hammered[] = {1086, 4207, 1956, 4427, 1983, 1013, 1068, 1104,
                            1021, 4603, 4610, 6053, 1010, 4408, 1526, 4319};
// Requests that stop no click, but the player reads when their answers are late: dishes of the lantern feast, soldiers
// queued and taken back as fast as he taps or while he holds a button.
constexpr u32 Free[] = {6619, 1403, 1405};
bool isFree(const MsgHead& message) { return std::ranges::count(Free, message.id) > 0; }
// Operations share one request, but each has its own answer. Others have none, or only if there is something to tell.
constexpr u32 Operation = 1072;
constexpr std::pair<u32, u32> AnswersToOperations[] = {
    {3, 3672},  {4, 2169},  {5, 4381},  {6, 4382},  {8, 4374},  {11, 3365}, {12, 3366}, {14, 3940}, {15, 3943},
    {16, 3946}, {17, 3945}, {18, 3950}, {19, 3565}, {20, 3953}, {24, 2383}, {25, 2385}, {26, 2386}, {27, 2387},
    {28, 3435}, {31, 3373}, {32, 3372}, {33, 3374}, {34, 3367}, {35, 3367}, {36, 3954}, {38, 3958}, {39, 3960},
    {40, 3961}, {42, 3438}, {45, 4234}, {47, 4245}, {48, 4248}, {49, 4249}, {53, 2355}, {54, 4252}, {55, 3382},
    {56, 6636}, {58, 6642}, {60, 6649}, {61, 6648}, {63, 1507},
};

// Answers to requests of the arms race, the journey, free relics, reports of the Holy Fire, purchases for diamonds,
// visits, gifts, the first week's tasks, the smithy's, the Sand Table, eggs, and the alliance's chests. What a member
// does in the alliance's city comes to all members as news.
constexpr std::pair<u32, u32> OtherAnswers[] = {{6621, 6593}, {1083, 3956}, {6330, 2536}, {4331, 2440}, {6526, 1006},
                                                {1015, 507},  {1938, 1932}, {1968, 1945}, {6327, 6303}, {2153, 2113},
                                                {3413, 3415}, {3516, 3518}, {3501, 3504}, {3505, 2257}, {3533, 2257},
                                                {3542, 2257}, {3544, 2257}, {3560, 2257}};

// Requests for names, ranks and items that only the usual answer ends: money, chats and news of items have numbers near
// theirs.
constexpr u32 AmongNews[] = {1000, 1037, 1060, 1065, 1070, 2523, 2525, 2532, 2534};

u32 answerIn(const auto& answers, u32 request, u32 usual) {
    const auto* found = std::ranges::find(answers, request, &std::pair<u32, u32>::first);
    return found == std::end(answers) ? usual : found->second;
}

// The usual answer has the number after its request's.
u32 answerTo(const MsgHead& message) {
    if (message.id != Operation) return answerIn(OtherAnswers, message.id, message.id + 1);
    u32 operation;
    std::memcpy(&operation, reinterpret_cast<const char*>(&message) + 16, sizeof operation);
    return answerIn(AnswersToOperations, operation, 0);
}

std::string bytesOf(const MsgHead& message) { return {reinterpret_cast<const char*>(&message), message.length}; }
u32 sequenceOf(std::string_view bytes, int at) {
    u32 sequence;
    std::memcpy(&sequence, &bytes[size_t(at)], sizeof sequence);
    return sequence;
}
std::string contentOf(const MsgHead& message, int sequenceAt) {  // everything but the sequence id
    return bytesOf(message).erase(size_t(sequenceAt), sizeof(u32));
}

// How many signs of life the server was asked for, and has given.
int s_signsAsked = 0, s_signsGiven = 0;

struct Wait {
    const void* button;  // null: the button has left the screen, or stays free
    u32 request, answer, sequence;
    std::string content;
    engine::TimeStamp frame, since;
    int signsAsked;  // before the request

    double age() const { return now() - since; }
    // Most answers with another number lie in the same hundred as their request. Operations lie among money, chats and
    // signs of life, which answer none of them.
    bool mayBeEndedBy(u32 message) const {
        if (message == answer || std::ranges::count(AmongNews, request)) return false;
        return message / 100 == (request == Operation ? answer : request) / 100;
    }
    static engine::TimeStamp now() { return engine::Director::instance()->now(); }
};
std::vector<Wait> s_waits;

// Questions whose answers are still out, the oldest first.
struct Question {
    std::string bytes;
    int sequenceAt;
    u32 answer;
    int signsAsked;  // before the question

    const MsgHead& message() const { return *reinterpret_cast<const MsgHead*>(bytes.data()); }
    u32 sequence() const { return sequenceOf(bytes, sequenceAt); }
    void askAgain() {
        const u32 sequence = nextSequence();
        std::memcpy(&bytes[size_t(sequenceAt)], &sequence, sizeof sequence);
        sendMessage(message(), Way::Question, sequenceAt);
    }
};
std::vector<Question> s_questions;

const EachSecond s_ask([](float seconds) {
    constexpr double LongestSign = 2'000;
    double oldest = 0;
    for (const Wait& wait : s_waits) oldest = std::max(oldest, wait.age());
    if (oldest > LongestAnswer) Stage::m_pThis->CheckAlive();
    const bool wasAway = seconds > 1;  // then the answers that have come meanwhile are still unread
    if (oldest > LongestAnswer + LongestSign && !wasAway) ShowMsg(Awaited::StillWaits);
});

}  // namespace

bool Awaited::IsBy(const void* button) { return button && std::ranges::count(s_waits, button, &Wait::button) > 0; }

void Awaited::Forget(const void* button) {
    for (Wait& wait : s_waits)
        if (wait.button == button) wait.button = nullptr;
}

// A single click may send the same request several times within its frame.
bool Awaited::IsRepeated(const MsgHead& message, int sequenceAt) {
    return s_clicked && !isFree(message) && std::ranges::any_of(s_waits, [&](const Wait& wait) {
               return wait.request == message.id && wait.content == contentOf(message, sequenceAt) &&
                      wait.frame != TimeNow;
           });
}

void Awaited::Sent(const MsgHead& message, int sequenceAt) {
    constexpr u32 AskAlive = 1003, FinishBattle = 1019;  // a battle ends without a click, too
    s_signsAsked += message.id == AskAlive;
    const u32 answer = answerTo(message);
    const bool isAwaited = s_clicked || isFree(message) || message.id == FinishBattle;
    if (!isAwaited || !answer || std::ranges::count(Hammered, message.id)) return;
    s_waits.push_back({isFree(message) ? nullptr : s_clicked, message.id, answer,
                       sequenceOf(bytesOf(message), sequenceAt), contentOf(message, sequenceAt), TimeNow, Wait::now(),
                       s_signsAsked});
}

void Awaited::Asked(const MsgHead& message, int sequenceAt) {
    s_questions.push_back({bytesOf(message), sequenceAt, answerTo(message), s_signsAsked});
}

void Awaited::Arrived(u32 answer) {
    constexpr u32 Alive = 1004;  // proves that all requests before its own are done
    if (answer == Alive) s_signsGiven = std::min(s_signsGiven + 1, s_signsAsked);
    // So does the answer to a later question. Some are answered by a message with a number that isn't known here.
    const auto question = std::ranges::find(s_questions, answer, &Question::answer);
    if (question != s_questions.end()) s_questions.erase(s_questions.begin(), question + 1);
    std::erase_if(s_questions, [](const Question& one) { return one.signsAsked < s_signsGiven; });
    const auto oldest = std::ranges::find(s_waits, answer, &Wait::answer);  // answers come in their requests' order
    if (oldest != s_waits.end()) s_waits.erase(oldest);
    std::erase_if(s_waits, [=](const Wait& wait) {
        const bool isDone = wait.signsAsked < s_signsGiven && wait.age() > LongestAnswer;
        return wait.mayBeEndedBy(answer) || (answer == Alive && isDone);
    });
}

void Awaited::Resume(u32 received) {
    std::erase_if(s_waits, [=](const Wait& wait) { return wait.sequence <= received; });
    for (Wait& wait : s_waits) wait.since = Wait::now();
    s_signsGiven = s_signsAsked;  // signs from before may be lost
    const auto isLost = [=](const Question& one) { return one.sequence() <= received; };
    std::vector<Question> again;
    for (const Question& one : s_questions)  // who chose another tab meanwhile needs that answer last
        if (isLost(one) || std::ranges::count(again, one.answer, &Question::answer)) again.push_back(one);
    std::erase_if(s_questions, isLost);
    for (Question& one : s_questions) one.signsAsked = s_signsAsked;  // earlier signs don't answer what is sent again
    for (Question& one : again) one.askAgain();
}

void Awaited::Clear() {
    s_waits.clear();
    s_questions.clear();
    s_signsAsked = s_signsGiven = 0;
}
