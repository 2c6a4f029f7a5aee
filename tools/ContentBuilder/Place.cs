/*
 * Ties a fault to its file and line, counted from 1.
 */
namespace ContentBuilder;

internal readonly record struct Place(string File, int Line);
