#pragma once

// What the player lacks, as the server sells gifts against it.
enum GiftLack : int { Lack_Artifact = 2, Lack_Heroes = 15 };

void RequestTriggerGiftInfo();
void RequestTriggerGiftBuy(int pack, int button);
void RequestTriggerGiftLack(int id, int lack);  // id: of what is missing
void RequestOpTagSignIn(int entry);             // of the days to sign in on
