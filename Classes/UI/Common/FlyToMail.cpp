#include "Classes/UI/Common/FlyToMail.h"

#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/PlainReward.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_UI.h"

void FlyPicture(const std::string& picture, D_Control* screen, D_Control* from, D_Control* to, int flight,
                engine::Handler<void(int)> arrived) {
    constexpr float Size = 0.4f;
    auto* effects = UIEffectPlayer::GetInstance();
    const int handle = effects->PlayEffect(flight, screen, from, arrived, 0, to);
    if (handle >= 0) effects->AddTexture(handle, picture, Size * D_UI::m_pThis->GetFixedScale());
}

void FlyToMail(D_Control* screen, D_Control* place, const TypeResInfoBig& bought) {
    constexpr int Arrival = 160;
    const std::string picture = PictureOf(bought);
    D_Control* mail = GameFrame::m_pThis->GetEmailCanvas();
    if (picture.empty() || !mail) return;
    FlyPicture(picture, screen, place, mail);
    UIEffectPlayer::GetInstance()->PlayEffect(Arrival, screen, nullptr, {}, 0, mail);
}
