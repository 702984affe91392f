// Makes a label of a sample's text. data/samples/README.md describes the text.
#pragma once

#include "model/document/objects_db.h"

namespace orv::samples {

// Fills a new document. Throws for a text that cannot be read or that the model does not take.
void BuildLabel(TzelObjectsDB& label, const QString& textFile);

}  // namespace orv::samples
