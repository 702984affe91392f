// Connects the host's reactions to the events of its documents object.
#pragma once

#include <QString>

namespace orv {

class IZelHostAppInterface;
class IZelKeyWordWizardServices;
class TzelDocuments;

void AnswerDocumentEvents(TzelDocuments& documents, IZelHostAppInterface& host,
                          IZelKeyWordWizardServices& keywords);

QString NotFoundText(const QString& fileName);
void ShowFileNotFound(IZelHostAppInterface& host, const QString& fileName);

}  // namespace orv
