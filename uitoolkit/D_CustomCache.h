#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "uitoolkit/D_Custom.h"

class LayoutReader;

// The templates of custom cells: one for each cell layout and size, read once, and copied for every use.
class D_CustomCache {
  public:
    using Builder = D_Custom* (*)(int width, int height, const std::string& layout);
    static inline Single<D_CustomCache> m_This;
    static D_CustomCache* Instance() { return m_This; }
    void Clear() { m_templates.clear(); }

    using Parts = std::vector<const char*>;
    void AddBuilder(const std::string& layout, Builder builder, Parts extras = {}) {
        m_builders[layout] = builder;
        m_extras[layout] = std::move(extras);
    }
    const Parts& GetExtras(const std::string& layout) { return m_extras[layout]; }
    // A copy for a layout that names the cell's file; null if there is no such cell.
    D_Control* GetCustom(const std::string& file, LayoutReader& reader, int width, int height);
    // An empty cell of the layout's class.
    D_Custom* GetCustomForList(const std::string& file, int width, int height) const;

  private:
    std::map<std::tuple<std::string, int, int>, engine::Ptr<D_Custom>> m_templates;
    std::map<std::string, Builder> m_builders;
    std::map<std::string, Parts> m_extras;
};

// Gives a cell layout a class of its own, in one line of the class's source:
//   static CRegist<D_AvatarCanvas> s_regist("AvatarCanvas.xml");
// Parts that only some contents need are named behind it: an empty cell hides them.
template <class T>
struct CRegist {
    explicit CRegist(const char* layout, D_CustomCache::Parts extras = {}) {
        const auto build = [](int width, int height, const std::string& name) -> D_Custom* {
            return engine::autorelease(new T(width, height, name));
        };
        D_CustomCache::Instance()->AddBuilder(layout, build, std::move(extras));
    }
};
