#include "Classes/Net/Awaited.h"

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Net/Message.h"
#include "Classes/Stage.h"
#include "engine/Director.h"

namespace {

// Milliseconds. Some requests are refused without a word: then anything that the server says later frees the button. As
// long as he says nothing at all, the line may be silent, and the request wait to be sent again.
constexpr double LongestAnswer = 3'000, LongestSign = 1'000;
constexpr u32 Any = 0;  // nothing answers it: whatever comes next is a sign that it arrived

constexpr u32 Hammered[] = {0};

struct Wait {
    const void* button;
    u32 answer;
    engine::TimeStamp since;

    bool isOverdue() const { return now() - since > (answer == Any ? LongestSign : LongestAnswer); }
    static engine::TimeStamp now() { return engine::Director::instance()->now(); }
};
std::vector<Wait> s_waits;

const EachSecond s_ask([](float) {
    if (std::ranges::any_of(s_waits, &Wait::isOverdue)) Stage::m_pThis->CheckAlive();
});

}  // namespace

bool Awaited::IsBy(const void* button) { return std::ranges::count(s_waits, button, &Wait::button) > 0; }

void Awaited::Forget(const void* button) {
    std::erase_if(s_waits, [=](const Wait& wait) { return wait.button == button; });
}

// Most answers have the number after their request's.
void Awaited::Sent(u32 request) {
    if (!s_clicked || std::ranges::count(Hammered, request)) return;
    s_waits.push_back({s_clicked, findRoute(request + 1) ? request + 1 : Any, Wait::now()});
}

void Awaited::Arrived(u32 answer) {
    if (s_waits.empty()) return;
    std::erase_if(s_waits,
                  [=](const Wait& wait) { return wait.answer == answer || wait.answer == Any || wait.isOverdue(); });
}

void Awaited::Resume() {
    for (Wait& wait : s_waits) wait.since = Wait::now();
}

void Awaited::Clear() { s_waits.clear(); }
