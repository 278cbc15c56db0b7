/*
 * Draws a player's head and frame from two separate ids, and turns a tap into a request for that
 * player's card. The frame's id stays in m_frame, because SetGray looks the frame up again to
 * choose between its normal and its locked effects. The card opens only after SetTouchUserId has
 * stored a user; until then a tap runs just the ordinary touch handlers.
 */
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"

#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/Cells/AvatarPicture.h"
#include "Classes/UI/Profile/PlayerSummaryFrame.h"
#include "uitoolkit/D_CustomCache.h"

using namespace engine;

static CRegist<D_AvatarCanvas> s_regist("AvatarCanvas.xml");

void D_AvatarCanvas::SetAvatar(const HeadInfo* head) { SetAvatar(head ? *head : my<Player_Profile>()->GetHeadInfo()); }

void D_AvatarCanvas::SetAvatar(u16 avatar, u16 frame) {
    SetAvatarIcon(avatar);
    SetAvatarFrame(frame);
}

std::string AvatarPicture(u16 avatar) {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(avatar ? avatar : StaticDB::GetDefaultAvatarHeroID());
    return hero ? GetHeroPortrait(*hero, "_sa") : "";
}

void D_AvatarCanvas::SetAvatarIcon(u16 avatar) {
    const std::string picture = AvatarPicture(avatar);
    // An unknown head leaves the old picture, and a head hidden by SetAvatarIconEmpty stays
    // hidden.
    if (picture.empty()) return;
    Visible("Image");
    Image("Image", picture);
}

void D_AvatarCanvas::SetAvatarFrame(u16 frame) {
    StopAvatarUIEffect();
    // The default is filled in before the id is stored, so that SetGray later looks up the default
    // frame and not 0.
    m_frame = frame ? frame : StaticDB::GetDefaultAvatarFrameID();
    const T_AvatarFrameInfo* info = StaticDB::GetAvatarFrameInfo(m_frame);
    if (!info) return;
    Image("ImageFrame", "icon/Avatar/%s.png", info->Icon.data());
    ResetEffectTags({info->EffectId.begin(), info->EffectId.end()});
}

void D_AvatarCanvas::SetAvatarIconEmpty() {
    constexpr int BehindTheFrame = -2;
    D_Control* head = Get("Image");
    if (!head) return;
    head->setZ(BehindTheFrame);
    head->setVisible(false);
}

void D_AvatarCanvas::SetUnknow() {
    SetAvatarIconEmpty();
    ResetEffectTags({});  // stops the effects of the old frame
    Image("ImageFrame", "ui/res/pvp/b_c.png");
    SetTouchEnable(false);
}

void D_AvatarCanvas::SetGray(bool gray) {
    Grey("ImageFrame", gray);
    Grey("Image", gray);
    const T_AvatarFrameInfo* info = StaticDB::GetAvatarFrameInfo(m_frame);
    if (!info) return;
    const std::vector<i32>& effects = gray ? info->EffectLockId : info->EffectId;
    ResetEffectTags({effects.begin(), effects.end()});
}

void D_AvatarCanvas::PlayUIEffect(const std::vector<u16>& ids) {
    constexpr float DesignWidth = 180;  // width for which the effects are made
    // The base class comes first, because the loop then looks for the effects among the children
    // of the shared UIEffectPlayer, by the tag of their place in the list. A cell 90 wide shows
    // them at 90 / 180 = 0.5 of their size.
    D_Custom::PlayUIEffect(ids);
    for (size_t i = 0; i < ids.size(); ++i)
        if (Node* effect = UIEffectPlayer::GetInstance()->getChild(getEffectTag(i)))
            effect->setScale(_width() / DesignWidth);
}

void D_AvatarCanvas::StopAvatarUIEffect() {
    if (D_Control* frame = Get("ImageFrame")) frame->StopUIEffect();
}

void D_AvatarCanvas::SetTouchUserId(i64 user) {
    m_user = user;
    SetTouchEnable(true);
}

bool D_AvatarCanvas::onTouchBegan(Touch* touch) {
    if (!D_Custom::onTouchBegan(touch)) return false;
    _unscheduleKeep();
    return true;
}

// Lists of players scroll up and down, so only a drag in these directions is no tap.
void D_AvatarCanvas::onTouchEnded(Touch* touch) {
    constexpr float DragHeight = 15;
    if (_isOther(touch)) return;
    // The size is restored ahead of the check of m_pressed, so this also happens for a touch that
    // no longer counts as a press.
    if (m_zoomEnable) setScale(float(GetScaleFixed()));
    if (!m_pressed) return;
    Busy busy(this);
    _callTouchEx(m_touchUpEx, touch->location);
    // A touch from y 100 to 114 is still a tap, while one to 115 is a drag. Sideways movement
    // matters only to IsTouchInRectEx.
    if (std::abs(touch->location.y - m_touchStart.y) >= DragHeight || !IsTouchInRectEx(touch)) {
        _touchUpOutEvt();
    } else {
        _touchUpEvt();
        if (m_user) {
            RequestPlayerInformation(m_user);
            PlayerSummaryFrame::m_pThis->setReportContent(m_user, m_report);
        }
    }
    m_pressed = false;
}
