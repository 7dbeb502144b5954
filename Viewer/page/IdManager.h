#pragma once

#include "utility/Ptr.h"

#include <string>
#include <unordered_map>

namespace pagemoor {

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
    /// Nothing happens when somebody else has the id by now.
    void erase(const std::string& id, const T* object) {
        if (get(id) == object) objects.erase(id);
    }

private:
    std::unordered_map<std::string, kiv::util::WeakPtr<T>> objects;
};

/// The id of an action in one copy of a repeated area. Outside such areas the copy is empty.
inline std::string idInCopy(const std::string& id, const std::string& copy) {
    return copy.empty() ? id : id + "_" + copy;
}

} // namespace pagemoor
