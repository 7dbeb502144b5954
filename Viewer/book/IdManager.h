#pragma once

#include "utility/Ptr.h"

#include <string>
#include <unordered_map>

namespace pagemoor {

/// Returns the id under which an item or action is registered on the page. Some items exist in several
/// copies, and each copy has its own ids ("Use UDID"). Inside such a copy, the name of the copy is added to
/// every id. Outside of copies, `copyName` is empty and the id does not change.
inline std::string getIdInCopy(const std::string& id, const std::string& copyName) {
    return copyName.empty() ? id : id + "_" + copyName;
}

/// Finds the items or actions of a page by their ids. The class does not keep these objects alive.
template <class T>
class IdManager {
public:
    /// Registers an object. If another object has the same id, the new object replaces it.
    void put(const std::string& id, T* object) { objects[id] = object; }
    /// Registers an object, unless another object already has the same id.
    void putIfAbsent(const std::string& id, T* object) {
        if (auto& entry = objects[id]; !entry) entry = object;
    }
    /// Returns null if no object has this id.
    T* get(const std::string& id) const {
        auto found = objects.find(id);
        return found == objects.end() ? nullptr : found->second.get();
    }
    /// Searches inside one copy of an item first, and then on the whole page. `copyName` is the name of this
    /// copy (see `getIdInCopy`). Returns null if no object has this id.
    T* get(const std::string& id, const std::string& copyName) const {
        T* own = copyName.empty() ? nullptr : get(getIdInCopy(id, copyName));
        return own ? own : get(id);
    }
    /// Removes an object. Does nothing if the id now belongs to another object.
    void erase(const std::string& id, const T* object) {
        if (get(id) == object) objects.erase(id);
    }

private:
    std::unordered_map<std::string, kiv::util::WeakPtr<T>> objects;
};

} // namespace pagemoor
