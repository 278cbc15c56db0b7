/*
 * Connects hooks to game events and lets the player's consent decide on what they send. Hooks are
 * static objects that only leave a closure in a shared list; the manager's constructor runs these
 * closures once, with itself as the listeners' owner. A hook created after the first getInstance
 * is therefore never connected.
 */
#include "platform/ChannelEventMgr.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "localdata/LocalFileManager.h"
#include "platform/PlatformImpl.h"

// Built on first use, so hooks in other files can register whatever the order of static
// initialization.
static auto& hooks() {
    static std::vector<std::function<void(const void* owner)>> all;
    return all;
}

void EventHook::_add(std::function<void(const void* owner)> listen) { hooks().push_back(std::move(listen)); }

// No answer yet counts as yes, because Send holds the call back. After a refusal the hook doesn't
// run at all, so IsFirst leaves no mark.
bool EventHook::_mayTrack() { return GameLogic::m_pThis->GetTrackingConsent().value_or(true); }

std::string EventHook::User() { return "userid:" + std::to_string(GetUserId()); }

std::string EventHook::KeyOf(const char* name) { return name + std::to_string(GetUserId()); }

// Asking also marks: the second call for the same name and player returns false. For player 77
// "DAY2_RETENTION" is stored under "DAY2_RETENTION77".
bool EventHook::IsFirst(const std::string& name) {
    LocalFileManager* files = LocalFileManager::s_pInstance;
    const std::string key = KeyOf(name.c_str());
    files->LoadCommonLoaclData();
    const std::string* known = files->GetCommonLocalData(key);
    if (known && *known == "1") return false;
    files->UpdateCommonLocalData(key, "1");
    return true;
}

void EventHook::Send(const std::string& name, int channel) {
    // The player's number is taken now, so a held event keeps it even if another account is active
    // when it leaves.
    ChannelEventMgr::getInstance()->Send(
        [=, user = User()] { PlatformImpl::getInstance()->trackingEvent(name, user, channel); });
}

ChannelEventMgr* ChannelEventMgr::getInstance() {
    static auto* manager = new ChannelEventMgr;
    return manager;
}

ChannelEventMgr::ChannelEventMgr() {
    LocalFileManager::s_pInstance->LoadCommonLoaclData();
    for (const auto& listen : hooks()) listen(this);
}

void ChannelEventMgr::Send(std::function<void()> call) {
    const std::optional<bool> consent = GameLogic::m_pThis->GetTrackingConsent();
    // Three outcomes: no answer holds the call, yes runs it at once, no drops it.
    if (!consent) return m_held.push_back(std::move(call));
    if (*consent) call();
}

void ChannelEventMgr::SendHeld() {
    // The list is emptied first, since Send appends to it again while the answer is still open,
    // which would upset a loop over the list itself.
    for (const auto& call : std::exchange(m_held, {})) Send(call);
}
