/*
 * Reckons what has come back from the time passed whenever it is asked, and stores the result in
 * the caller's JSON.
 */
#include "sample/server/Regrowth.h"

int sample::Regrowth::count() const {
    const int before = since.isNull() ? enough : left.asInt();
    const i64 from = since.isNull() ? now : std::min<i64>(since.asInt64(), now);  // clocks are set back
    const i64 back = (now - from) / each;
    // The rest stays: after 700 seconds at 300 each, two come back and 100 seconds count on.
    since = Json::Int64(from + back * each);
    left = int(std::min<i64>(before + back, std::max(enough, before)));
    return left.asInt();
}

void sample::Regrowth::change(int by) const {
    constexpr i64 Most = 60'000;  // the most that messages can tell
    const int before = count();
    // From a full stock the wait starts now, not at an earlier step.
    if (before >= enough) since = Json::Int64(now);
    left = int(std::clamp<i64>(i64{before} + by, 0, Most));
}

i32 sample::Regrowth::untilNext() const { return count() >= enough ? 0 : i32(since.asInt64() + each - now); }
