/*
 * Offers typed access to one shared store of texts, in which whole numbers and truth values pass
 * through double; changes reach the disk only with flush().
 */
#pragma once
#include <mutex>

#include "engine/Std.h"

namespace engine {

// Small values that survive restarts. Other threads may write them, too.
class UserDefaults {
  public:
    static UserDefaults* instance();
    std::string getText(const std::string& key, const std::string& absent = "");
    void setText(const std::string& key, const std::string& value);
    double getDouble(const std::string& key, double absent = 0);
    void setDouble(const std::string& key, double value);
    // A double holds each int exactly. Fractions are cut off towards zero: 2.9 gives 2.
    int getInt(const std::string& key, int absent = 0) { return int(getDouble(key, absent)); }
    void setInt(const std::string& key, int value) { setDouble(key, value); }
    bool getBool(const std::string& key, bool absent = false) { return getDouble(key, absent) != 0; }
    void setBool(const std::string& key, bool value) { setDouble(key, value); }
    void flush();
    void reload();  // after the writable folder changed

  private:
    // Needs m_mutex to be held already.
    void load();
    std::mutex m_mutex;
    std::map<std::string, std::string> m_values;
    bool m_loaded = false;
};

}  // namespace engine
