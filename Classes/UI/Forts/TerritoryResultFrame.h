/*
 * Opens with the message it shows; the inherited Show is made private, so callers have to pass a
 * result.
 */
#pragma once
#include "Classes/Net/NetCenter/TerritoryHandler.h"
#include "Classes/UI/Common/FormBase.h"

// The result of the War for the Forts.
class TerritoryResultFrame : public FormBase {
  public:
    static inline Single<TerritoryResultFrame> m_pThis;
    TerritoryResultFrame() : FormBase("TerritoryResult.xml", Frame_Centred) {}
    void Show(const MSG_RESP_TERRITORY_RESULT& result);
    void Close(bool animated) override;

  private:
    using FormBase::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _enterActionPlay();
    // A copy, so the message needn't outlive Show.
    MSG_RESP_TERRITORY_RESULT m_result{};
};
