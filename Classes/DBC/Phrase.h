#pragma once

// Ids of texts that many screens say; some differ by little: their words stand in sample/texts. What only a few say is
// a constant of theirs.
struct Phrase {
    // Buttons and titles
    static constexpr int Activate = 117718, All = 42022, Breach = 117763, Buy = 36108, BuyNow = 42072,
                         Challenge = 60315, ChallengeNumber = 182040, ChooseHeroes = 34528, Claim = 34049,
                         ClaimNow = 47008, Collect = 40068, Exchange = 34056, Free = 34556, Go = 34048,
                         GoodToKnow = 113047, GoThere = 40060, Help = 1706, HowItWorks = 34599, Leave = 67, Notice = 68,
                         Ok = 1, Received = 44212, Reset = 60308, Rewards = 60303, Rules = 34598, Teams = 34288,
                         Upgrade = 52, Use = 40602, WhatItIs = 42063, WhatThereIsToWin = 1913, YouCanWinThis = 34786;

    // Labels, many with a number
    static constexpr int Ago = 1513, AlreadyTaken = 47009, AlreadyYours = 47027, AttacksLeft = 1946, Claimed = 34218,
                         Day = 34221, Defeat = 36166, EndsIn = 34584, FreeIn = 42070, Left = 47024, LeftToday = 160411,
                         Level = 36241, Lv = 74, Loading = 1831, Maximum = 123089, NameAndLevel = 61,
                         NothingYet = 34146, NotTakingPart = 117047, NotYoursYet = 9610, Rank = 133204,
                         ShortLevel = 2468, SoldOut = 42076, TapBeside = 34788, Unranked = 127038, Victory = 36165,
                         YouHave = 36109;

    // What has been done
    static constexpr int Bought = 39025, EnjoyIt = 101005, Exchanged = 1964, IsYours = 1861, LineUpSaved = 34442,
                         RewardIsYours = 1839, Saved = 34251, YoursNow = 38055;

    // Why something can't be done
    static constexpr int AllianceTooPoor = 36123, AlreadyCollected = 34223, BagFull = 34616, CantBeDone = 44023,
                         CantFight = 34309, HasEnded = 34975, HighestLevel = 125522, LargestBag = 42058,
                         LastDay = 194836, LineUpEmpty = 60310, LineUpFull = 60311, MailboxFull = 121007,
                         MoreThanHeld = 115124, NeedsLevel = 60501, NeedsPower = 34549, NoAlliance = 40601,
                         NoAllianceHall = 40090, NoAltar = 34219, NoArmoury = 117770, NoAttempts = 60312,
                         NoEntries = 34423, NoEquipRoom = 160385, NoMoreTries = 34355, NoneLeft = 10305,
                         NoPetHouse = 113050, NoPoints = 2336, NoRoom = 47006, NoRoomForMore = 44208,
                         NoRoomForThis = 38007, NoSubstitute = 1681, NotEnough = 34356, NothingGoesOn = 110081,
                         NothingMoreSold = 175076, NothingOfTheKind = 194558, NothingToClaim = 160397, NotOpen = 34769,
                         NotOpenNow = 44035, NotOpenToYou = 121006, NoTroops = 1509, NoVideo = 34132,
                         OpensTomorrow = 110073, RunesFull = 128059, SameHero = 34522, SomethingIsMissing = 2031,
                         StoresFull = 34239, ThatWasAll = 34310, TooFewCoins = 1902, TooLittle = 133106,
                         TooLittleCredit = 44213, TooLittleLeft = 182025, TooLittleMoney = 1508, TooLittleOf = 117782;
};
