// Draws a label as a one-page PDF.
#pragma once

#include <QByteArray>

#include "plugins/output/pdf_export/pdf_options.h"

namespace orv {

class TzelObjectsDB;

// Returns the bytes of the PDF file. Throws Ezel when it cannot be made.
QByteArray LabelAsPdf(TzelObjectsDB& label, const TPdfOptions& options);

}  // namespace orv
