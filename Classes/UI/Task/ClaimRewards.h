#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;
class D_ListBox;

// What the question about full stacks does to the screen.
enum E_FullStacksQuestion {
    Question_Alone,      // the screen closes, and opens again
    Question_Shrinking,  // the same, but the window shrinks first, and its listeners are gone when it opens again
    Question_Over        // the screen stays
};

// Claims rewards if there is room, or tells what is full. If only the stacks of some items are full, the player
// decides. True: claimed at once.
bool ClaimRewards(const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen, std::function<void()> claim,
                  E_FullStacksQuestion question = Question_Alone);
// The same for rewards that the server delivers even if bag or stores have no room for them.
bool ClaimUnlessStacksAreFull(const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen,
                              std::function<void()> claim, E_FullStacksQuestion question = Question_Alone);
// Whether the bag lacks places, or a stack room, for the items among the rewards. If so, the player is told.
bool IsBagTooFullFor(const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen);
// The items and heroes among the rewards, for claims in which resources may exceed their storage.
std::vector<TypeResInfoBig> ThatNeedRoom(std::vector<TypeResInfoBig> rewards);
// Lets the claimed rewards of a row sparkle. lower: points below the row's middle
void PlayRewardFlyEffect(D_ListBox& list, int row, float lower = 0);
