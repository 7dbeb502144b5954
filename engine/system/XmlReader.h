#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Hears what an XML document holds, in its order.
class XmlDelegate {
public:
    using Attributes = std::vector<std::pair<std::string, std::string>>;

    virtual ~XmlDelegate() = default;
    virtual void startElement(const std::string& name, const Attributes& attributes) = 0;
    virtual void endElement(const std::string& name) = 0;
    /// The text of an element in one piece, references resolved; with elements inside, one piece between two
    /// of them. Blanks alone between elements are left out.
    virtual void textHandler(std::string_view text) = 0;
};

/// Reads a UTF-8 document. Answers false, with a line in the log, when it is damaged or nested too deeply:
/// the delegate then hears nothing at all. Document types and what they declare are passed over.
bool readXml(std::string_view document, XmlDelegate& delegate);

} // namespace engine
