#pragma once
#include "Classes/Logic/Hero/Recruits.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "Classes/UI/HeroRecruit/HeroDraws.h"

// The heroes who were drawn. A lantern comes down for each; a new hero of high rank fills the whole screen for a
// moment. Then all heroes are shown, and the player can draw again. A draw of the infinite recruitment is kept or taken
// here.
class HeroRecruitExhibitFrame : public BaseFrame2 {
  public:
    static inline Single<HeroRecruitExhibitFrame> m_pThis;
    HeroRecruitExhibitFrame() : BaseFrame2("HeroRecruitExhibitFrame.xml", Frame_Centred) {}

    void ShowInfinite();  // shows the last draw of the infinite recruitment, without the lanterns
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void RespRecruitHero(const Recruits& recruits);
    void SpecialPlayAdvancedHeroes();  // shows the next new hero of rank, or all heroes once there are no more
    void Server_RespHeroInfiniteChoose(bool isSaved);
    void Server_RespHeroInfiniteGetReward(bool intoBag);

  private:
    struct Place {
        D_Canvas* cell;
        Recruit recruit;
        int quality;
    };

    void _initUI() override;
    void _setText() override;
    void _initData() override;
    D_Canvas& _cellInRows(int place);
    D_Canvas& _cellAlone(int place);
    void _take(const Recruits& recruits);
    void _clear();
    void _after(float seconds, std::function<void()> then);

    // ---- the reveal
    void _playRecruitLogic();
    void _sendLantern(const Place& place);
    void _playRecruitHero();
    void _showHeroGetItem(const Place& place);
    void _skip();
    void _endReveal();

    // ---- buttons after the reveal
    void _hidePanels();
    void _showPanel();
    void _updateAllResources();
    void _refresh();
    void _recruitEvt(int heroes);

    // ---- infinite recruitment
    void Update(float seconds);
    void _showInfinite();
    void _reflashSaveBtn();
    void _reflashInfiniteBtn();
    void _drawInfinite();
    void _saveInfinite();
    void _takeInfinite();
    void _showSaved();

    std::map<D_Canvas*, engine::Point> m_cells;  // the heroes' cells, and where they stand
    std::vector<Place> m_places;                 // the places of this draw's heroes
    size_t m_revealed = 0;
    std::deque<u16> m_newcomers;  // new heroes of high rank who are still to be shown
    std::vector<int> m_lanterns;  // ids of the lanterns' effects
    bool m_revealing = false, m_isTen = false;
    E_HeroFrameRecruitNewTab m_pool{};  // where they were drawn
};
