#pragma once

#include "utility/Ptr.h"

#include <string>
#include <unordered_map>

namespace pagemoor {

class Action;
class PageItem;

/// Finds the page items and actions of the running page by their ids. Emptied when the next page is built, so
/// that ids never reach across pages; who dies earlier takes its own entry out.
template <class T>
class IdManager {
public:
    static IdManager& instance() {
        static IdManager manager;
        return manager;
    }

    /// The last one that comes with an id has it.
    void put(const std::string& id, T* object) { objects[id] = object; }
    /// The first one that comes with an id keeps it.
    void putIfFree(const std::string& id, T* object) {
        if (auto& entry = objects[id]; !entry) entry = object;
    }
    /// Null when nothing goes by that id.
    T* get(const std::string& id) const {
        auto found = objects.find(id);
        return found == objects.end() ? nullptr : found->second.get();
    }
    void erase(const std::string& id) { objects.erase(id); }
    void clear() { objects.clear(); }

private:
    std::unordered_map<std::string, kiv::util::WeakPtr<T>> objects;
};

inline PageItem* findPageItem(const std::string& id) { return IdManager<PageItem>::instance().get(id); }
inline Action* findAction(const std::string& id) { return IdManager<Action>::instance().get(id); }

} // namespace pagemoor
