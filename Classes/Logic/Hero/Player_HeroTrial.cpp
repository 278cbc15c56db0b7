#include "Classes/Logic/Hero/Player_HeroTrial.h"

#include "Classes/Logic/Tools/ToastFor.h"

void Player_HeroTrial::RespHeroInvadeRefresh(MSG_RESP_HERO_INVADE_REFRESH* message) {
    constexpr int Others = 1923;
    ToastFor(message->result, {{0, Others}});
}
