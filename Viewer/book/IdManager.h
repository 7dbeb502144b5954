#pragma once

#include "utility/Ptr.h"

#include <string>
#include <unordered_map>

namespace pagemoor {

/// The id of an item or action in one copy of a repeated area. Outside such areas the copy is empty.
inline std::string idInCopy(const std::string& id, const std::string& copy) {
    return copy.empty() ? id : id + "_" + copy;
}

/// Who on a page goes by which id. Keeps nobody alive.
template <class T>
class IdManager {
public:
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
    /// What is named in a copy of a repeated area is looked for in that copy, then on the whole page.
    T* get(const std::string& id, const std::string& copy) const {
        T* own = copy.empty() ? nullptr : get(idInCopy(id, copy));
        return own ? own : get(id);
    }
    /// Nothing happens when somebody else has the id by now.
    void erase(const std::string& id, const T* object) {
        if (get(id) == object) objects.erase(id);
    }

private:
    std::unordered_map<std::string, kiv::util::WeakPtr<T>> objects;
};

} // namespace pagemoor
