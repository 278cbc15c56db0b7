#pragma once
#include "Classes/UI/Common/FormBase.h"

// Stores the city's layouts on the web, and loads them from there.
class CloudDataFrame : public FormBase {
  public:
    static inline Single<CloudDataFrame> m_pThis;
    CloudDataFrame() : FormBase("CloudDataNew.xml", Frame_Centred) {}
    bool CheckShow();  // opens if this device lacks stored layouts of the player
    void Reflash();
    bool KeyBackClick() override;

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _closeClickEvt(D_Control* control) override;
    void _upload();
    void _download();

    bool m_offersOnlyDownload = false;
};
