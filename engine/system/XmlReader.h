#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Receives the content of an XML document, in the order of the document.
class XmlDelegate {
public:
    using Attributes = std::vector<std::pair<std::string, std::string>>;

    virtual ~XmlDelegate() = default;
    virtual void startElement(const std::string& name, const Attributes& attributes) = 0;
    virtual void endElement(const std::string& name) = 0;
    /// Called with the whole text between two tags. References such as "&amp;" are already replaced. White
    /// space between two elements is left out.
    virtual void textHandler(std::string_view text) = 0;
};

/// Reads the UTF-8 text of a document and passes its content to `delegate`. If the document is invalid or
/// nested too deeply, logs an error, returns false and does not call the delegate. Document type declarations
/// are ignored.
bool readXml(std::string_view xml, XmlDelegate& delegate);

} // namespace engine
