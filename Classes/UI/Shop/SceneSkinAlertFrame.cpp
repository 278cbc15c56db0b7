/*
 * Presents one look of the city and offers what the player can do with it: use it, buy it for good
 * or take it for a time. Show finds the look in the shop's data, fills the form and starts the
 * look's music, which _doClose ends. The three buttons act on m_skin and close the form; the close
 * button leads back to the shop.
 */
#include "Classes/UI/Shop/SceneSkinAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Player_SceneSkin.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Building/BuySkinFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "uitoolkit/D_Control.h"

static const std::string Main = "CanvasMain.";

void SceneSkinAlertFrame::_initUI() {
    const auto choose = [this](const char* button, auto act) {
        // m_skin is read at the moment of the click, so buttons bound once in _initUI serve
        // whichever look is shown. The action runs before the form closes.
        Click(Main + button, [this, act] {
            act(*m_skin);
            Close(true);
        });
    };
    choose("BuyCanvas", [](const auto& skin) { BuySkinFrame::m_pThis->Show(&skin, BuySkin_ForGood); });
    choose("OneCanvas", [](const auto& skin) { BuySkinFrame::m_pThis->Show(&skin, BuySkin_ForATime); });
    choose("UseCanvas", [](const auto& skin) { RequestSwitchSceneSkin(skin.SkinId); });
}

void SceneSkinAlertFrame::_setText() {
    TextId(Main + "BuyCanvas.Label", Phrase::Exchange);
    TextId(Main + "OneCanvas.Label", 34794);
    TextId(Main + "UseCanvas.Label", Phrase::Use);
}

void SceneSkinAlertFrame::Show(int id) {
    const T_SceneSkinData* skin = ShopFrame::m_pThis->GetSceneSkinData(id);
    if (!skin) return;
    // Needed before _placeButtons and any click, which use it without a null check. An unknown id
    // returns earlier and changes nothing.
    m_skin = skin;
    FormBase::Show(true);
    SetTitle(GetTextInfo(skin->SkinNameText));
    Image(Main + "ItemImage", skin->Icon);
    _placeButtons();
    AudioManager::m_pThis->PlayBackground(u16(skin->SkinMusicPos), true);
}

void SceneSkinAlertFrame::_placeButtons() {
    const SceneSkin* held = my<Player_SceneSkin>()->GetSceneSkinInfo(m_skin->SkinId);
    const bool isHeld = held && held->active;
    // The item that pays for a trial, how many of it are needed, and the days. With {300, 2, 7}
    // the player must hold two of item 300; a first value of 0 means no trial.
    const auto [trial, count, days] = m_skin->SkinTimes;
    // Use needs a held look and the trial one that isn't held, so at most two buttons appear. A
    // look held for good and already in use shows none.
    const std::pair<const char*, bool> buttons[] = {
        {"UseCanvas", isHeld && m_skin->SkinId != GetMainPlayer()->GetSceneSkinId()},
        {"BuyCanvas", !isHeld || !held->forever},
        {"OneCanvas", !isHeld && trial > 0 && CItemMgr::m_pThis->GetItemNumByID(u16(trial)) >= count}};
    std::vector<D_Control*> shown;
    for (const auto& [name, offered] : buttons) {
        D_Control* button = Get(Main + name);
        button->setVisible(offered);
        if (offered) shown.push_back(button);
    }
    const int width = Get("CanvasMain")->_width();
    if (shown.size() == 1) shown[0]->setPositionX(float(width - shown[0]->_width()) / 2);
    if (shown.size() != 2) return;
    // With a width of 620 and buttons of 160, the margin is (620 - 20 - 160) / 4 = 110, so the
    // buttons start at 110 and 350.
    const float margin = float(width - 20 - shown[0]->_width()) / 4;
    shown[0]->setPositionX(margin);
    shown[1]->setPositionX(float(width - shown[1]->_width()) - margin);
}

void SceneSkinAlertFrame::_closeClickEvt(D_Control* control) {
    FormBase::_closeClickEvt(control);
    Close(false);  // without animation, because the shop covers it now
    ShopFrame::m_pThis->ShowFrame();
}

// Ends the music of the shown look.
void SceneSkinAlertFrame::_doClose() {
    FormBase::_doClose();
    AudioManager::m_pThis->PlaySceneSkinBackground();
}
