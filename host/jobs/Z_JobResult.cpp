/*
 * Adds up what became of a job's records and turns the counts into one line of text. A total is
 * built from partial results with the operator, then reported once.
 */
#include "host/jobs/Z_JobResult.h"

#include "host/base/Z_Resource.h"

void Z_JobResult::AddLeftOut(const QString &name, const QString &reason) {
    ZGetActiveErrorHandler().AddError(name + u": "_s + reason);
    AddLeftOut();
}

Z_JobResult &Z_JobResult::operator+=(const Z_JobResult &part) {
    created_ += part.created_;
    changed_ += part.changed_;
    unchanged_ += part.unchanged_;
    deleted_ += part.deleted_;
    leftOut_ += part.leftOut_;
    return *this;
}

// The changed ones are named even at zero, so the line is not empty when nothing was done; other
// counts appear only above zero.
QString Z_JobResult::GetText() const {
    QStringList parts;
    const auto add = [&](const char *key, int count) { parts << EvaluateString(ZGetText(key), QString::number(count)); };
    if (created_ > 0) add("ZST_ERGEBNIS_ANGELEGT", created_);
    add("ZST_ERGEBNIS_GEAENDERT", changed_);
    if (unchanged_ > 0) add("ZST_ERGEBNIS_UNVERAENDERT", unchanged_);
    if (deleted_ > 0) add("ZST_ERGEBNIS_GELOESCHT", deleted_);
    if (leftOut_ > 0) add("ZST_ERGEBNIS_NICHT_UEBERNOMMEN", leftOut_);
    return parts.join(u", "_s);
}

bool Z_JobResult::Report() const {
    ZGetActiveErrorHandler().AddInfo(GetText());
    return leftOut_ == 0;
}
