/*
 * Checks how events reach their listeners: the order when one event raises others, listeners that
 * come and go during a delivery, and which arguments they may take. The listeners write letters
 * into one shared string, which the tests compare as a record of the calls. No test empties that
 * string or takes all its listeners away, so each one needs a process of its own. The last test
 * reads the headers to see that no two events share a number.
 */
#include "Classes/Logic/Game/CmdMgr.h"

#include <filesystem>
#include <fstream>

#include "Folders.h"
#include "platform/Track.h"

namespace {

std::string s_heard;

constexpr NC::Event<> First{1}, Second{2}, Third{3}, Fourth{4};
constexpr NC::Event<i32, std::string, double> Loaded{5};

// RaisesTwo and RaisesFour write their letter before they raise anything, so the string shows
// whether a raised event cut in or had to wait.
struct Listener {
    void A() { s_heard += "A"; }
    void RaisesTwo() {
        s_heard += "a";
        NC::Notify(Second);
        NC::Notify(Third);
    }
    void RaisesFour() {
        s_heard += "b";
        NC::Notify(Fourth);
    }
    void Three() { s_heard += "c"; }
    void Four() { s_heard += "d"; }
    // Takes itself out and puts another listener in while the list of First is being walked.
    void Once() {
        s_heard += "o";
        NC::RemoveListener(First, this);
        NC::AddListener(First, this, &Listener::A);
    }
    void Takes(i32 number, const std::string& text) { s_heard += std::to_string(number) + text; }
};

}  // namespace

// First writes a and A before anything it raised is heard. Then Second writes b, and its own
// Fourth (d) comes before Third (c), which was raised earlier: an event's followers go ahead of
// those already waiting.
TEST(CmdMgr, EventsRaisedDuringADeliveryFollowInOrder) {
    Listener listener;
    NC::AddListener(First, &listener, &Listener::RaisesTwo);
    NC::AddListener(First, &listener, &Listener::A);
    NC::AddListener(Second, &listener, &Listener::RaisesFour);
    NC::AddListener(Third, &listener, &Listener::Three);
    NC::AddListener(Fourth, &listener, &Listener::Four);
    NC::Notify(First);
    EXPECT_EQ(s_heard, "aAbdc");
}

TEST(CmdMgr, ListenersComeAndGoWhileCalled) {
    Listener listener;
    NC::AddListener(First, &listener, &Listener::Once);
    NC::Notify(First);
    EXPECT_EQ(s_heard, "o");
    // The listener that was added during the first delivery is called from the second one on.
    NC::Notify(First);
    EXPECT_EQ(s_heard, "oA");
}

TEST(CmdMgr, OneRemovalTakesOneOfTheOwnersListeners) {
    Listener listener, other;
    for (Listener* owner : {&listener, &other, &listener}) NC::AddListener(First, owner, &Listener::A);
    // Two of the three entries belong to this listener. One goes, so two calls remain.
    NC::RemoveListener(First, &listener);
    NC::Notify(First);
    EXPECT_EQ(s_heard, "AA");
    // Without an owner the removal takes all listeners of the event: the string doesn't grow any
    // more.
    NC::RemoveListener(First, nullptr);
    NC::Notify(First);
    EXPECT_EQ(s_heard, "AA");
}

TEST(CmdMgr, AListenerTakesTheFirstArgumentsOrNone) {
    Listener listener;
    NC::AddListener(Loaded, &listener, &Listener::Takes);
    NC::AddListener({First, Loaded}, &listener, &Listener::A);
    NC::AddListener(Loaded, &listener, [](int number) { s_heard += std::to_string(-number); });
    NC::Notify(Loaded, 5, "x", 9.0);
    EXPECT_EQ(s_heard, "5xA-5");
}

// The compiler refuses listeners that don't fit their event.
template <class Taken, class... Carried>
concept Hears = NC::BeginsWith<std::tuple<Carried...>, Taken>;
// A listener may take fewer arguments than the event carries, from the first one on. Their types
// must be the same, not just convertible, and it can't take more than there are.
static_assert(Hears<std::tuple<i32, std::string>, i32, std::string, double>);
static_assert(!Hears<std::tuple<u32>, i32>);
static_assert(!Hears<std::tuple<i32, i32>, i32>);

// Two events with the same number would hear each other's arguments.
TEST(CmdMgr, EachEventHasANumberOfItsOwn) {
    constexpr int Marks = 81;
    std::map<int, std::string> known;
    for (int mark = 1; mark <= Marks; ++mark) known.emplace(Track::GuideMark(mark).id, "a mark of the guide");
    for (int group = 1; group <= int(Track::GuideGroups.size()); ++group)
        for (int step = 1; step <= Track::GuideGroups[size_t(group) - 1]; ++step)
            known.emplace(Track::GuideStep(group, step).id, "a step of the guide");
    // This number is taken out again, so that a header which declares it as an event isn't
    // reported as a double.
    known.erase(Track::FirstGuideStep.id);
    for (const char* folder : {SOURCE_DIR "/Classes", SOURCE_DIR "/platform"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            std::ifstream lines(file.path());
            for (std::string line; file.path().extension() == ".h" && std::getline(lines, line);) {
                if (!line.starts_with("inline constexpr NC::Event<") || line.find('{') == line.npos) continue;
                const int number = atoi(line.data() + line.find('{') + 1);
                // Zero is passed over, because atoi also gives it when a name and not a number
                // follows the brace.
                EXPECT_TRUE(!number || known.emplace(number, line).second) << line << "\n" << known[number];
            }
        }
    EXPECT_GT(known.size(), 100);
}
