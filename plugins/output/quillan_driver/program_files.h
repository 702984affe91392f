// Where a request's files go, and the folders of a memory card. All of it throws Ezel.
#pragma once

#include <QByteArray>
#include <QString>

namespace orv {

struct TzelPrintQty;

// These two throw for a request without a folder, and for a label name that is empty or has a
// folder.
QString ProgramFileName(const TzelPrintQty& qty);
QString ReplaceTemplateFileName(const TzelPrintQty& qty);

// Writes a program. When it fails, an existing file of that name stays as it was.
void WriteProgramFile(const QString& fileName, const QByteArray& bytes);

// Creates a memory card's missing folders. With FormatCard, existing ones are emptied first.
void PrepareCardFolders(const TzelPrintQty& qty);

}  // namespace orv
