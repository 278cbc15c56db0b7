#pragma once
#include "engine/Std.h"

namespace engine {

// Relative names are looked up in the folders put in front, then in the package, then in the writable folder.
class Files {
  public:
    static Files* instance();

    // ---- by the application layer
    void setPackage(const std::string& folder);  // the game's content
    void setWritable(const std::string& folder);
    bool isExpansionFileValid() const { return true; }

    // ---- by the game
    const std::string& getWritablePath() const { return m_writable; }  // ends in "/"
    // Also for folders and for names that do not exist: those stand in the package.
    std::string fullPath(const std::string& name) const;
    void addSearchPath(const std::string& folder);  // in front of all others
    void removeSearchPath(const std::string& folder);
    int searchPathChanges() const { return m_changes; }  // so far: names may stand for other files since
    bool exists(const std::string& name) const;
    std::optional<std::string> read(const std::string& name) const;
    // The whole file, or nothing of it: written beside, flushed, renamed.
    bool write(const std::string& path, std::string_view data) const;
    void setNotify(bool notify) { m_notify = notify; }  // whether a failed read is logged
    bool isNotifying() const { return m_notify; }

  private:
    std::string m_package, m_writable;
    std::vector<std::string> m_inFront;
    int m_changes = 0;
    bool m_notify = true;
};

}  // namespace engine
