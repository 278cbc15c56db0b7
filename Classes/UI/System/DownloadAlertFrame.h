#pragma once
#include "Classes/UI/Common/FormBase.h"

enum E_DownloadAlertType : int { Download_Background = 0 };

// The progress of the pictures that are downloaded in the background, and the switch for the heroes' pictures.
class DownloadAlertFrame : public FormBase {
  public:
    static inline Single<DownloadAlertFrame> m_pThis;
    DownloadAlertFrame() : FormBase("DownloadAlert.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(E_DownloadAlertType kind);
    void Update();  // once a second

  private:
    void _initUI() override;
    void _setText() override;
    void _refresh();

    E_DownloadAlertType m_kind = {};
};
