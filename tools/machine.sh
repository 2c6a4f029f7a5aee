#!/usr/bin/env bash
# Sourced by the scripts: sees to it that the machine has what the game needs, or says what is missing.
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_GENERATE_ASPNET_CERTIFICATE=0 DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1
for_playing=(libgl1 libgl1-mesa-dri libglx-mesa0 libfontconfig1 fonts-noto-cjk)
for_tests=("${for_playing[@]}" xvfb xauth dbus libnotify-bin tzdata)

need_sdk() {
    command -v dotnet >/dev/null && return
    echo "The .NET SDK 10 is missing: https://dotnet.microsoft.com/download" >&2
    exit 1
}

# Installs the Debian packages that are not there. Where that cannot be it says so and goes on: not everything needs all of them, and
# other systems have their own.
need_packages() {
    command -v dpkg-query >/dev/null || return 0
    local missing=() package installed sudo=()
    installed=" $(dpkg-query -W -f '${Package}:${db:Status-Status} ' "$@" 2>/dev/null)" || true
    for package in "$@"; do
        [[ $installed == *" $package:installed "* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return
    [ "$(id -u)" = 0 ] || sudo=(sudo)
    echo "Installing ${missing[*]}" >&2
    { "${sudo[@]}" apt-get update -q && "${sudo[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qy "${missing[@]}"; } >/dev/null 2>&1 ||
        echo "Could not install them. What is missing may not work until you run: sudo apt-get install ${missing[*]}" >&2
}
