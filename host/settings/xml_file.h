// The host's XML files, which people read and edit: indented, in UTF-8.
#pragma once

#include <QString>
#include <pugixml.hpp>

namespace orv {

// False when the file is missing, cannot be read or is no XML.
bool LoadXmlFile(pugi::xml_document& document, const QString& fileName);

// Only its owner may read a private file. Throws std::system_error; the old file then stands.
enum class TFileAccess { Usual, Private };
void SaveXmlFile(const pugi::xml_document& document, const QString& fileName,
                 TFileAccess access = TFileAccess::Usual);

}  // namespace orv
