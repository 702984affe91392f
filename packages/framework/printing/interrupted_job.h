// Asks before the program ends while it is sending a job to a printer, since that would stop the
// job.
#pragma once

#include <QString>

#include "zelcorepluginframework_export.h"

class QWidget;

namespace orv {

// Whether the program may end. The user is asked only while a job is being sent.
ZELCOREPLUGINFRAMEWORK_EXPORT bool MayInterruptJob(QWidget* parent, const QString& title);

}  // namespace orv
