#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/UI/Common/FormBase.h"

// The rewards that levels of a mini-game's pass have just given, and those of the paid track: given, or missed without
// it.
class MiniGameCommonBPGetFrame : public FormBase {
  public:
    static inline Single<MiniGameCommonBPGetFrame> m_pThis;
    MiniGameCommonBPGetFrame() : MiniGameCommonBPGetFrame("MiniGameCommonBPGetFrame.xml") {}
    using FormBase::Show;
    void Show(E_ACTIVITY_TYPEID activity);
    void SetItems(const std::vector<TypeResInfoBig>& rewards, const std::vector<TypeResInfoBig>& ofPaidTrack);

  protected:
    explicit MiniGameCommonBPGetFrame(std::string layout) : FormBase(std::move(layout), Frame_Centred) {
        m_closesAnimated = false;
    }
    virtual bool _isOwned() const;  // true if the player has the paid track
    virtual void _offer();
    E_ACTIVITY_TYPEID m_activity{};

  private:
    void _initUI() override;
};
