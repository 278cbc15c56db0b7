#pragma once
#include "engine/Std.h"

namespace engine {

// The game's files. Relative names are looked up in the added search paths, then in the package, then in the writable
// folder.
class Files {
  public:
    static Files* instance();

    // ---- called by the application layer
    void setPackage(const std::string& folder);  // the folder with the game's content
    void setWritable(const std::string& folder);

    // ---- called by the game
    bool isExpansionFileValid() const;                                 // false: the package isn't there, or not yet
    const std::string& getWritablePath() const { return m_writable; }  // ends in "/"
    // Also for folders, and for names that don't exist: these get a path in the package.
    std::string fullPath(const std::string& name) const;
    std::string packagePath(const std::string& name) const;  // of the game's own file, which a downloaded one may hide
    void addSearchPath(const std::string& folder);           // the folder is searched before all others
    void removeSearchPath(const std::string& folder);
    // Changes so far. After a change, a name may stand for another file.
    int searchPathChanges() const { return m_changes; }
    bool exists(const std::string& name) const;
    std::optional<std::string> read(const std::string& name) const;
    // Writes the whole file or nothing: into a new file, which is flushed and then renamed.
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
