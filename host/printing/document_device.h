// A document keeps its own copy of each device that it was printed on, with its own settings.
#pragma once

#include <QByteArray>
#include <QString>

namespace orv {

class TzelCustomDevice;
class TzelObjectsDB;

// Both give the document's device of that name, which they add when it is missing.

// A new one for a catalogue label gets the sensor that suits the media.
TzelCustomDevice& AddDocumentDevice(TzelObjectsDB& document, const TzelCustomDevice& nativeDevice);

// A new one has these job settings, made for paper that suits the first rotation. Its paper is as
// large as the label, and stays so when that changes or is turned, unless the user has chosen
// another one.
TzelCustomDevice& AddDocumentDevice(TzelObjectsDB& document, const QString& printerName,
                                    const QByteArray& devMode, int devModeRotation, int rotation);

}  // namespace orv
