# Sourced by the scripts: sees to it that the machine has what the game needs, or says what is missing.
# need_packages PACKAGE… installs the Debian packages that are not there; elsewhere it leaves things to the system.
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_GENERATE_ASPNET_CERTIFICATE=0
need_sdk() {
    command -v dotnet >/dev/null && return
    echo "The .NET SDK 10 is missing: https://dotnet.microsoft.com/download" >&2
    exit 1
}

need_packages() {
    command -v dpkg-query >/dev/null || return 0
    local missing=() package installed
    installed=" $(dpkg-query -W -f '${Package}:${db:Status-Status} ' "$@" 2>/dev/null)" || true   # one question: each takes time at every start
    for package in "$@"; do
        [[ $installed == *" $package:installed "* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return 0
    local sudo=()
    [ "$(id -u)" = 0 ] || sudo=(sudo -n)
    echo "Installing ${missing[*]}" >&2
    if ! { "${sudo[@]}" apt-get update -q && DEBIAN_FRONTEND=noninteractive "${sudo[@]}" apt-get install -qy "${missing[@]}"; } >/dev/null 2>&1; then
        echo "Could not install them. Please run: sudo apt-get install ${missing[*]}" >&2
        exit 1
    fi
}
