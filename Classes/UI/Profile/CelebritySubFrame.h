#pragma once
#include "Classes/Net/NetCenter/CelebrityHandler.h"
#include "Classes/UI/Common/BaseSubFrame.h"

// The three best players of a ranking, on pedestals. Each can be saluted, and looked at. A ranking's page names its
// layout and the ranking that its button opens:
//   PowerRankSubFrame() : CelebritySubFrame("PowerRankSubFrame.xml", Celebrity_Power) {}
class CelebritySubFrame : public BaseSubFrame {
  public:
    static CelebritySubFrame* Of(int type);  // null: the page hasn't been opened yet
    void onRespCelebrityInfo(bool play);     // play: the players come in
    void Close(bool animated) override;

  protected:
    CelebritySubFrame(const char* layout, TYPE_CELEBRITY type);
    ~CelebritySubFrame() override;
    virtual void _onClickRank() = 0;
    void _initUI() override;
    void _initData() override;

  private:
    void _fill(int place);
    void _playAction();
    D_Canvas& _pedestal(int place);

    const TYPE_CELEBRITY m_type;
    static inline std::array<CelebritySubFrame*, Celebrity_Kinds> s_pages{};
};
