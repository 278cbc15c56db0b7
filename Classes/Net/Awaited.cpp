#include "Classes/Net/Awaited.h"

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Stage.h"
#include "engine/Director.h"

namespace {

// Milliseconds. Some requests are refused without a word: then anything that the server says later frees the button. As
// long as it says nothing at all, the line may be silent, and the request wait to be sent again.
constexpr double LongestAnswer = 3'000;
// Nothing answers locked heroes and who comes along to a battle; the carnival's dishes are added as fast as he taps.
constexpr u32 Hammered[] = {1086, 4207, 6619};

struct Wait {
    const void* button;
    u32 request;
    engine::TimeStamp since;

    bool isOverdue() const { return now() - since > LongestAnswer; }
    // Most answers have the number after their request's; the others are told in the feature's own hundred.
    bool isEndedBy(u32 answer) const { return answer == request + 1 || answer / 100 == request / 100; }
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

void Awaited::Sent(u32 request) {
    if (!s_clicked || std::ranges::count(Hammered, request)) return;
    s_waits.push_back({s_clicked, request, Wait::now()});
}

void Awaited::Arrived(u32 answer) {
    std::erase_if(s_waits, [=](const Wait& wait) { return wait.isEndedBy(answer) || wait.isOverdue(); });
}

void Awaited::Resume() {
    for (Wait& wait : s_waits) wait.since = Wait::now();
}

void Awaited::Clear() { s_waits.clear(); }
