/*
 * Sends touches through a dispatcher to delegates that log each call into one string, so a single
 * comparison covers who was called and in which order. A touch is offered by priority; those who
 * claim it get its later events, and a claim by a delegate added with true ends the round. Other
 * tests change the list during a call and keep two fingers apart.
 */
#include "engine/Touch.h"

#include "engine/Ref.h"

using namespace engine;

namespace {

std::string s_told;

struct Taker : Ref, TouchDelegate {
    Taker(const char* name, bool claims, std::function<void(Taker&)> act = {}) : name(name), claims(claims), act(act) {}
    bool onTouchBegan(Touch*) override {
        // The log comes first and act may change claims before it is returned.
        s_told += name + "+ ";
        if (act) act(*this);
        return claims;
    }
    void onTouchMoved(Touch*) override { s_told += name + "~ "; }
    void onTouchEnded(Touch*) override { s_told += name + "- "; }
    void onTouchCancelled(Touch*) override { s_told += name + "x "; }
    std::string name;
    bool claims;
    std::function<void(Taker&)> act;
};

std::string tap(TouchDispatcher& touches, int finger = 0) {
    s_told.clear();
    touches.began(finger, {});
    touches.moved(finger, {1, 1});
    touches.ended(finger, {1, 1});
    return s_told;
}

}  // namespace

TEST(Touch, LowerPrioritiesAndLaterDelegatesComeFirst) {
    TouchDispatcher touches;
    Taker back("back", true), early("early", false), late("late", true), mask("mask", false);
    touches.add(&back, 5, true);
    touches.add(&early, 1, false);
    touches.add(&late, 1, false);
    touches.add(&mask, -9, true);
    EXPECT_EQ(tap(touches), "mask+ late+ early+ back+ late~ back~ late- back- ");
    // Adding a delegate again replaces its entry. It now keeps the touch to itself, so even early,
    // of the same priority, isn't asked.
    touches.add(&late, 1, true);
    EXPECT_EQ(tap(touches), "mask+ late+ late~ late- ");
    touches.remove(&late);
    EXPECT_EQ(tap(touches), "mask+ early+ back+ back~ back- ");
}

TEST(Touch, DelegatesComeAndGoWhileTheyAreAsked) {
    TouchDispatcher touches;
    Taker below("below", true), fresh("fresh", true);
    auto* closing = new Taker("closing", false, [&](Taker& self) {
        touches.remove(&self);
        touches.remove(&below);
        touches.add(&fresh, -5, true);
        // Gives up the creator's reference after the dispatcher was told to remove the delegate,
        // so the dispatcher has to hold one of its own during the call.
        self.release();
        s_told += self.name + "! ";  // the delegate lives until the call returns
    });
    Taker again("again", true, [&](Taker& self) {
        touches.remove(&self);
        touches.add(&self, 2, false);
    });
    touches.add(&below, 3, false);
    touches.add(&again, 2, false);
    touches.add(closing, 1, false);
    // A delegate removed before its turn isn't asked, a new one waits for the next touch, and one
    // that adds itself anew still gets the rest of this touch.
    EXPECT_EQ(tap(touches), "closing+ closing! again+ again~ again- ");
    EXPECT_EQ(tap(touches), "fresh+ fresh~ fresh- ");
}

TEST(Touch, EachFingerGoesItsOwnWay) {
    TouchDispatcher touches;
    Taker one("one", false, [](Taker& self) { self.claims = !self.claims; });  // refuses every second finger
    Taker two("two", true);
    touches.add(&two, 2, false);
    touches.add(&one, 1, true);
    s_told.clear();
    touches.began(7, {});
    touches.began(8, {});
    touches.cancelled(7, {});
    touches.ended(8, {});
    // The finger is already up, so a second end must reach nobody.
    touches.ended(8, {});
    EXPECT_EQ(s_told, "one+ one+ two+ onex two- ");
}
