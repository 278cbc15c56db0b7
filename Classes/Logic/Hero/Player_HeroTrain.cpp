/*
 * Keeps the training camp's countdowns by slot and turns the server's messages into changes of
 * them, of the hero list and of the camp in the city. A full list replaces all slots, a started
 * training sets one, and a reward that was granted removes one. Reward answers name no slot, so
 * TakeHero queues the slots it asks for and each answer takes the front of the queue. Both
 * containers are shared by all methods here and are emptied together on a reset.
 */
#include "Classes/Logic/Hero/Player_HeroTrain.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Hero/HeroNewTrainFrame.h"

template Player_HeroTrain* my();

static std::map<u8, i32> s_slots;
static std::deque<u8> s_asked;  // slots whose heroes were asked for: the answers come in this order, without a slot

static const AtResume s_resume(1425, [] {
    s_asked.clear();  // because their answers are lost
    if (auto* camp = HeroNewTrainFrame::m_pThis.Shown()) camp->Refresh(true);
});

std::map<u8, i32>& Player_HeroTrain::GetHeroTrains() { return s_slots; }

bool Player_HeroTrain::GetHeroTrainIsComplete() {
    return std::ranges::any_of(s_slots, [](const auto& slot) { return slot.second == 0; });
}

void Player_HeroTrain::_resetHeroTrains() {
    s_slots.clear();
    s_asked.clear();
}

void Player_HeroTrain::TakeHero(u8 slot) {
    // Queued only if the request call returns true, because an entry that gets no answer would
    // shift later answers to the wrong slot.
    if (RequestHeroTrainReward(slot)) s_asked.push_back(slot);
}

void Player_HeroTrain::UpdateHeroTrainTimer(float seconds) {
    for (auto& [slot, left] : s_slots)
        if (CountDown(left, seconds)) GetSelfScene()->UpdateTrainingCampHeroSynthesis();
}

void Player_HeroTrain::Server_RespHeroTrainDB(MSG_RESP_HERO_TRAIN_DB* message) {
    s_slots.clear();
    // Slot 0 is left out; the reward handler uses 0 for "nothing was queued".
    for (const TrainingSlot& entry : message->slots())
        if (entry.slot > 0) s_slots[u8(entry.slot)] = entry.seconds;
    GetSelfScene()->UpdateTrainingCampHeroSynthesis();
}

void Player_HeroTrain::Server_RespHeroTrain(MSG_RESP_HERO_TRAIN* message) {
    ToastFor(message->result, {{1, 60602}, {2, 60603}, {3, 60604}});
    if (message->result == 4) TellHeroEffect(Effect_CampTooLow);
    if (message->result) return;
    s_slots[u8(message->slot)] = message->seconds;
    for (u16 hero : message->consumed()) GetMainPlayer()->RemoveHeroByID(hero);
    TellHeroEffect(Effect_Training);
    GetSelfScene()->UpdateTrainingCampHeroSynthesis();
}

void Player_HeroTrain::Server_RespHeroTrainReward(MSG_RESP_HERO_TRAIN_REWARD* message) {
    ToastFor(message->result, {{1, Phrase::MailboxFull}, {2, 60605}, {3, 60605}});
    // A refused request uses up its entry too. With 2 and 5 queued, the first answer belongs to 2
    // even if it fails, and the next one to 5.
    const u8 slot = s_asked.empty() ? u8(0) : s_asked.front();
    if (slot) s_asked.pop_front();
    if (message->result) {
        // So that the player can ask for the hero again.
        if (auto* camp = HeroNewTrainFrame::m_pThis.Shown()) camp->Refresh(true);
        return;
    }
    s_slots.erase(slot);
    NC::Notify(HeroTrainingRewarded, message->item, slot);
    GetSelfScene()->UpdateTrainingCampHeroSynthesis();
}
