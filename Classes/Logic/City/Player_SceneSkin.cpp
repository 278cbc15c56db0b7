/*
 * Mirrors the server's list of scene skins and runs down the time of the limited ones. The id of
 * the skin in use lives in the main player, and each of the server's answers sets it, except a
 * refused exchange.
 */
#include "Classes/Logic/City/Player_SceneSkin.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Shop/ShopFrame.h"

template Player_SceneSkin* my();

static std::vector<SceneSkin> s_skins;

void Player_SceneSkin::Server_RespSceneSkinInfo(MSG_RESP_SCENE_SKIN_INFO* message) {
    GetMainPlayer()->SetSceneSkinId(message->active);
    s_skins.clear();
    for (const SceneSkin& skin : message->skins()) s_skins.push_back(skin);
}

void Player_SceneSkin::Server_RespUpdateSceneSkin(MSG_RESP_UPDATE_SCENE_SKIN* message) {
    GetMainPlayer()->SetSceneSkinId(message->active);
}

void Player_SceneSkin::Server_RespSwitchSceneSkin(MSG_RESP_SWITCH_SCENE_SKIN* message) {
    GetMainPlayer()->SetSceneSkinId(message->active);
}

void Player_SceneSkin::Server_RespExchangeSceneSkin(MSG_RESP_EXCHANGE_SCENE_SKIN* message) {
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    // A skin already in the list is overwritten in place, so an exchange adds no second entry with
    // the same id.
    const auto held = std::ranges::find_if(s_skins, [&](const SceneSkin& skin) { return skin.id == message->skin.id; });
    if (held == s_skins.end())
        s_skins.push_back(message->skin);
    else
        *held = message->skin;
    GetMainPlayer()->SetSceneSkinId(message->skin.id);
}

// The pointer leads into the list: don't keep it past the next info or exchange answer.
const SceneSkin* Player_SceneSkin::GetSceneSkinInfo(int id) {
    const auto found = std::ranges::find_if(s_skins, [&](const SceneSkin& skin) { return skin.id == id; });
    return found == s_skins.end() ? nullptr : &*found;
}

void Player_SceneSkin::_sceneSkinInfoUpdate(float seconds) {
    // Rounds to whole seconds, 1.2 to 1 and 0.4 to 0, so call this about once a second. With 3
    // seconds left, a step of 5 takes off only 3.
    const u32 step = static_cast<u32>(seconds + 0.5f);
    for (SceneSkin& skin : s_skins)
        if (skin.active && !skin.forever) skin.seconds -= std::min<u32>(skin.seconds, step);
    ShopFrame::m_pThis->Update(seconds);
}
