#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/UI/Common/FormBase.h"

// What levels of a mini-game's pass have just given, and what the paid track gives, or would have given.
class MiniGameCommonBPGetFrame : public FormBase {
  public:
    static inline Single<MiniGameCommonBPGetFrame> m_pThis;
    MiniGameCommonBPGetFrame() : FormBase("MiniGameCommonBPGetFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(E_ACTIVITY_TYPEID activity);
    void SetItems(const std::vector<TypeResInfoBig>& rewards, const std::vector<TypeResInfoBig>& ofPaidTrack);

  private:
    void _initUI() override;

    E_ACTIVITY_TYPEID m_activity{};
};
