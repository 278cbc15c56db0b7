#pragma once

class BaseFrame;
class BaseSubFrame;

// The page that a screen with tabs shows in one of its canvases.
class PageHost {
  public:
    void Show(BaseFrame* host, const char* canvas, BaseSubFrame* page,
              bool refresh);  // refresh: fills a page that is already shown
    void Close();

  private:
    BaseSubFrame* m_page = nullptr;
};
