#include "Classes/Net/Awaited.h"

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/DeviceClock.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/Message.h"
#include "Classes/Stage.h"
#include "uitoolkit/Report.h"

namespace {

// Milliseconds. The server refuses some requests without a word. Then it is asked for a sign of life, which frees the
// button. Until that comes, the line may be silent, and the request wait to be sent again.
constexpr double LongestAnswer = 3'000;

// How many signs of life the server was asked for, and has given.
int s_signsAsked = 0, s_signsGiven = 0;

u32 sequenceOf(std::string_view bytes, int at) {
    u32 sequence;
    std::memcpy(&sequence, &bytes[size_t(at)], sizeof sequence);
    return sequence;
}

// A request whose answer is still out.
struct Request {
    std::string bytes;
    int sequenceAt;
    std::vector<u16> answers;       // any of them is the answer
    int signsAsked = s_signsAsked;  // before the request

    Request(const MsgHead& message, int sequenceAt, const Answers& named)
        : bytes(reinterpret_cast<const char*>(&message), message.length),
          sequenceAt(sequenceAt),
          answers(named.ids.begin(), named.ids.end()) {
        if (!named.isNamed) answers = {u16(message.id + 1)};
    }
    const MsgHead& message() const { return *reinterpret_cast<const MsgHead*>(bytes.data()); }
    u32 sequence() const { return sequenceOf(bytes, sequenceAt); }
    bool isAnsweredBy(u16 message) const { return std::ranges::count(answers, message) > 0; }
    bool isSame(const Request& other) const {  // but for the sequence id
        const size_t after = size_t(sequenceAt) + sizeof(u32);
        return bytes.size() == other.bytes.size() &&
               !bytes.compare(0, size_t(sequenceAt), other.bytes, 0, size_t(sequenceAt)) &&
               !bytes.compare(after, bytes.npos, other.bytes, after, other.bytes.npos);
    }
};

struct Wait : Request {
    const void* button;  // null: the button has left the screen, or stays free
    bool isQuestion;
    engine::TimeStamp frame = TimeNow, since = Uptime();

    double age() const { return Uptime() - since; }
};
std::vector<Wait> s_waits;
std::vector<Request> s_questions;  // the oldest first

std::map<u16, bool (*)(const char*)>& pages() {
    static std::map<u16, bool (*)(const char*)> all;
    return all;
}

void report(const MsgHead& request) {
    ReportOnce("request " + std::to_string(request.id), "only a sign of life freed its button");
}

const EachSecond s_ask([](float seconds) {
    constexpr double LongestSign = 2'000;
    double oldest = 0;
    for (const Wait& wait : s_waits) oldest = std::max(oldest, wait.age());
    if (oldest > LongestAnswer) Stage::m_pThis->CheckAlive();
    const bool wasAway = seconds > 1;  // then the answers that have come meanwhile are still unread
    if (oldest > LongestAnswer + LongestSign && !wasAway) ShowMsg(Awaited::StillWaits);
});

}  // namespace

std::function<void(const MsgHead& request)> Awaited::missed = report;

Awaited::Pages::Pages(u16 answer, bool (*isLast)(const char* message)) { pages().emplace(answer, isLast); }

bool Awaited::IsAny() { return !s_waits.empty() || !s_questions.empty(); }

bool Awaited::IsBy(const void* button) { return button && std::ranges::count(s_waits, button, &Wait::button) > 0; }

bool Awaited::_isAsked(u16 answer) {
    return std::ranges::any_of(s_questions, [=](const Request& one) { return one.isAnsweredBy(answer); });
}

void Awaited::Forget(const void* button) {
    for (Wait& wait : s_waits)
        if (wait.button == button) wait.button = nullptr;
}

// A single click may send the same request several times within its frame.
bool Awaited::IsRepeated(const MsgHead& message, int sequenceAt, const Answers& answers) {
    if (!s_clicked || answers.isFree) return false;
    const Request again(message, sequenceAt, answers);
    return std::ranges::any_of(s_waits, [&](const Wait& wait) { return wait.frame != TimeNow && wait.isSame(again); });
}

void Awaited::Sent(const MsgHead& message, int sequenceAt, const Answers& answers, bool isQuestion) {
    constexpr u16 AskAlive = 1003, AttackCity = 1017, FinishBattle = 1019;
    s_signsAsked += message.id == AskAlive;
    const bool isBattle = message.id == AttackCity || message.id == FinishBattle;  // needs no click to begin or end
    const bool isAwaited = s_clicked || answers.isFree || isBattle;
    Wait wait{{message, sequenceAt, answers}, answers.isFree ? nullptr : s_clicked, isQuestion};
    if (isQuestion) s_questions.push_back(wait);
    if (isAwaited && !wait.answers.empty()) s_waits.push_back(std::move(wait));
}

void Awaited::Arrived(const MsgHead& answer) {
    constexpr u16 Alive = 1004;  // proves that all requests before its own are done
    const auto isLast = pages().find(answer.id);
    if (isLast != pages().end() && !isLast->second(reinterpret_cast<const char*>(&answer))) return;
    if (answer.id == Alive) s_signsGiven = std::min(s_signsGiven + 1, s_signsAsked);
    const auto isAnswered = [&](const Request& request) { return request.isAnsweredBy(answer.id); };
    // The answer to a later question proves it, too.
    const auto question = std::ranges::find_if(s_questions, isAnswered);
    if (question != s_questions.end()) s_questions.erase(s_questions.begin(), question + 1);
    std::erase_if(s_questions, [](const Request& one) { return one.signsAsked < s_signsGiven; });
    const auto oldest = std::ranges::find_if(s_waits, isAnswered);  // answers come in their requests' order
    if (oldest != s_waits.end()) s_waits.erase(oldest);
    if (answer.id != Alive) return;
    std::erase_if(s_waits, [](const Wait& wait) {
        const bool isDone = wait.signsAsked < s_signsGiven && wait.age() > LongestAnswer;
        if (isDone && wait.button) missed(wait.message());
        return isDone;
    });
}

// Asks a question again, which has a new number then.
static void askAgain(Request& question) {
    const u32 sequence = nextSequence();
    std::memcpy(&question.bytes[size_t(question.sequenceAt)], &sequence, sizeof sequence);
    sendMessage(question.message(), Way::Question, question.sequenceAt, {question.answers, true});
}

bool Awaited::HasLost(u32 received) {
    return std::ranges::any_of(s_waits,
                               [=](const Wait& wait) { return !wait.isQuestion && wait.sequence() <= received; });
}

void Awaited::Resume(u32 received) {
    std::erase_if(s_waits, [=](const Wait& wait) { return wait.sequence() <= received; });
    for (Wait& wait : s_waits) wait.since = Uptime();
    s_signsGiven = s_signsAsked;  // signs from before may be lost
    const auto isLost = [=](const Request& one) { return one.sequence() <= received; };
    std::vector<Request> again;
    for (const Request& one : s_questions)  // who chose another tab meanwhile needs that answer last
        if (isLost(one) || std::ranges::count(again, one.answers, &Request::answers)) again.push_back(one);
    std::erase_if(s_questions, isLost);
    for (Request& one : s_questions) one.signsAsked = s_signsAsked;  // earlier signs don't answer what is sent again
    for (Request& one : again) askAgain(one);
}

void Awaited::Clear() {
    s_waits.clear();
    s_questions.clear();
    s_signsAsked = s_signsGiven = 0;
}
