#pragma once
#include "Classes/UI/Common/BaseFrameTip.h"

struct TypeResInfoBig;

// Asks a player once, when his city centre has grown, whether he likes the game, and thanks him for his answer.
class AppRatingFrame : public BaseFrameTip {
  public:
    static inline Single<AppRatingFrame> m_pThis;
    AppRatingFrame() : BaseFrameTip("AppRatingNew.xml", Frame_HoldsNotices) {}
    bool CheckShow();  // true: the player was asked now

  private:
    enum E_RatingUIType { Rating_Question, Rating_Liked, Rating_NotLiked, Rating_Rated, Rating_Suggested };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fillReward(D_Canvas& cell, const TypeResInfoBig& reward);
    void _refreshRatingUI(E_RatingUIType view);
    void _rate();
    void _suggest();

    i64 m_askedUser = 0;  // the player who was asked in this run
};
