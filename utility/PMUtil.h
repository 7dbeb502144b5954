#pragma once

#include "utility/CharEncode.h"

namespace pagemoor {

class PMUtil {
public:
    /// A text of a record, or one that is UTF-8 already, as the reader is to see it.
    static std::string convertString(std::string_view text) {
        return kiv::util::CharEncode::encodeAllCharacters(kiv::util::CharEncode::getUTF8String(text));
    }
};

} // namespace pagemoor
