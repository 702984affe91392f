// A program that ends stops the job that it is sending to a printer.
#pragma once

#include <QString>

#include "zelcorepluginframework_export.h"

class QWidget;

namespace orv {

// Whether the program may end. The user is asked only while it sends a job.
ZELCOREPLUGINFRAMEWORK_EXPORT bool MayInterruptJob(QWidget* parent, const QString& title);

}  // namespace orv
