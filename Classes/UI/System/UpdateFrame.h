#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "localdata/AssetsManagerEx.h"

// Downloads and unpacks the resource package that the operators require, then logs in again.
class UpdateFrame : public BaseFrame, public AssetsManagerExDelegateProtocol {
  public:
    static inline Single<UpdateFrame> m_pThis;
    UpdateFrame() : BaseFrame("update.xml") {}
    void Init();  // from now on the installed package's files come before those of the game
    void InitPackageUrl(const std::string& url, const std::string& version, const std::string&);
    const std::string& GetVersion() const { return m_version; }  // of the required package; "": none
    void ReLoad() { _fillAnew(); }
    void Close(bool animated) override;

    void onError(AssetsManagerEx::ErrorCode code) override;
    void onProgress(int percent) override;
    void onSuccess() override;
    void onUpdateStatus(AssetsManagerEx::UpdateStatus status) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    AssetsManagerEx& _package();
    void _showPhase(bool isUnpacking);

    engine::Ptr<AssetsManagerEx> m_package;
    std::string m_url, m_version;
    bool m_isUnpacking = false, m_isPreferred = false;
};
