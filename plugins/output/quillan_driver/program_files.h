// The paths of a request's files, and the folders of a memory card. All functions throw Ezel.
#pragma once

#include <QByteArray>
#include <QString>

namespace orv {

struct TzelPrintQty;

// Throws if the request has no folder, or if the label's name is empty or contains a folder.
QString ProgramFileName(const TzelPrintQty& qty);
QString ReplaceTemplateFileName(const TzelPrintQty& qty);

// Writes a program. If this fails, an existing file with that name stays unchanged.
void WriteProgramFile(const QString& fileName, const QByteArray& bytes);

// Creates a memory card's missing folders. With FormatCard, existing ones are emptied first.
void PrepareCardFolders(const TzelPrintQty& qty);

}  // namespace orv
