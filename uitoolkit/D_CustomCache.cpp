/*
 * Reads a cell layout once per folder, file and size, and hands out clones of that template.
 */
#include "uitoolkit/D_CustomCache.h"

#include "uitoolkit/LayoutReader.h"

using namespace engine;

D_Control* D_CustomCache::GetCustom(const std::string& file, LayoutReader& reader, int width, int height) {
    // Inserting into a std::map leaves this reference valid, even if reading the layout adds
    // further templates.
    auto& cell = m_templates[{reader.GetFolder() + file, width, height}];  // mirrored layouts have cells of their own
    if (!cell) {
        cell = GetCustomForList(file, width, height);
        reader.ReadInto(cell, file, width, height);
    }
    return cell->Clone();
}

D_Custom* D_CustomCache::GetCustomForList(const std::string& file, int width, int height) const {
    const auto builder = m_builders.find(file);
    // Layouts without a registered class get a plain D_Custom.
    if (builder != m_builders.end()) return builder->second(width, height, file);
    return autorelease(new D_Custom(width, height, file));
}
