#include "Classes/Logic/scene/UIEffectPlayer.h"

#include "engine/Log.h"

UIEffectPlayer* UIEffectPlayer::GetInstance() {
    static auto* player = new UIEffectPlayer;
    return player;
}

int UIEffectPlayer::PlayEffect(int, engine::Node*, engine::Node*, engine::Handler<void(int)>, int, engine::Node*) {
    Unbuilt("UIEffectPlayer::PlayEffect");
    return -1;
}

void UIEffectPlayer::StopEffect(int, int) { Unbuilt("UIEffectPlayer::StopEffect"); }
