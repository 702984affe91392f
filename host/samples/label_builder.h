// Makes a label of a sample's text. data/samples/README.md describes the text.
#pragma once

#include "model/document/objects_db.h"

namespace orv::samples {

// Fills a new document. Throws an exception if the text file is unreadable or the document does not
// accept its contents.
void BuildLabel(TzelObjectsDB& label, const QString& textFile);

}  // namespace orv::samples
