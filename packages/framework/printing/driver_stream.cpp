#include "packages/framework/printing/driver_stream.h"

#include <QRandomGenerator>

namespace orv {

TzelDriverStream::TzelDriverStream()
    : FJobID(QString::asprintf("Job%08X", QRandomGenerator::global()->generate())) {}

}  // namespace orv
